import { readFileSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer';

/** A video of a QR code, for the browser to show in place of a camera's picture. */
export async function filmCode(text: string): Promise<string> {
  const wasmBinary = readFileSync(require.resolve('zxing-wasm/writer/zxing_writer.wasm'));
  prepareZXingModule({ overrides: { wasmBinary: wasmBinary.buffer as ArrayBuffer } });
  const { symbol } = await writeBarcode(text, { format: 'QRCode', scale: 1 });
  const [width, height, cell] = [640, 480, 10];
  const [left, top] = [(width - symbol.width * cell) / 2, (height - symbol.height * cell) / 2];
  const picture = Buffer.alloc((width * height * 3) / 2, 128);
  for (let y = 0; y < height; y++) {
    for (let x = 0; x < width; x++) {
      const [column, row] = [Math.floor((x - left) / cell), Math.floor((y - top) / cell)];
      const isInside = column >= 0 && row >= 0 && column < symbol.width && row < symbol.height;
      picture[y * width + x] = isInside ? symbol.data[row * symbol.width + column] : 255;
    }
  }
  const path = join(tmpdir(), `korval-code-${process.pid}.y4m`);
  const frame = [Buffer.from('FRAME\n'), picture];
  writeFileSync(
    path,
    Buffer.concat([Buffer.from(`YUV4MPEG2 W${width} H${height} F5:1\n`), ...frame, ...frame]),
  );
  return path;
}
