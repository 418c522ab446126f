// woff2ttf.mjs in.woff out.ttf - unpacks a WOFF 1 file (what @fontsource ships) to a plain sfnt, no dependencies
import fs from 'fs';
import zlib from 'zlib';
export function woffToTtf(b) {
  const n = b.readUInt16BE(12),
    T = [];
  for (let i = 0; i < n; i++) {
    // Directory entries are 20 bytes each, after the 44-byte header.
    const o = 44 + i * 20,
      [off, cl, ol, sum] = [4, 8, 12, 16].map(k => b.readUInt32BE(o + k));
    let d = b.subarray(off, off + cl);
    // A table whose two lengths match is stored uncompressed, and inflating it would throw.
    if (cl < ol) d = zlib.inflateSync(d);
    T.push({ tag: b.subarray(o, o + 4), d, sum });
  }
  // Largest power of two not above n, for the sfnt search fields: n = 10 gives p = 8, then 128, 3
  // and 32.
  const p = 2 ** Math.floor(Math.log2(n)),
    h = Buffer.alloc(12 + n * 16);
  b.copy(h, 0, 4, 8);
  h.writeUInt16BE(n, 4);
  h.writeUInt16BE(p * 16, 6);
  h.writeUInt16BE(Math.log2(p), 8);
  h.writeUInt16BE(n * 16 - p * 16, 10);
  let off = h.length;
  const out = [h];
  T.forEach((t, i) => {
    const o = 12 + i * 16;
    t.tag.copy(h, o);
    h.writeUInt32BE(t.sum, o + 4);
    h.writeUInt32BE(off, o + 8);
    h.writeUInt32BE(t.d.length, o + 12);
    // Tables start on four-byte boundaries, so 10 bytes get 2 of padding, while the directory
    // keeps the unpadded length.
    const pad = Buffer.alloc((4 - (t.d.length % 4)) % 4);
    out.push(t.d, pad);
    off += t.d.length + pad.length;
  });
  return Buffer.concat(out);
}
if (process.argv[2]) fs.writeFileSync(process.argv[3], woffToTtf(fs.readFileSync(process.argv[2])));
