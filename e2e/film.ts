import { appendFileSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { prepareZXingModule, writeBarcode } from 'zxing-wasm/writer';

const [width, height] = [640, 480];

/** One picture: the code in black on white, as large as fits with a margin. */
async function frame(format: 'QRCode' | 'Code128', text: string) {
  const { symbol, error } = await writeBarcode(text, { format });
  if (error) throw new Error(error);
  const scale = Math.floor(Math.min((width * 0.8) / symbol.width, (height * 0.8) / symbol.height));
  const [left, top] = [(width - scale * symbol.width) / 2, (height - scale * symbol.height) / 2];
  const light = Buffer.alloc(width * height, 235);
  for (let y = 0; y < scale * symbol.height; y++) {
    for (let x = 0; x < scale * symbol.width; x++) {
      const dot = symbol.data[Math.floor(y / scale) * symbol.width + Math.floor(x / scale)];
      if (dot === 0) light[Math.floor(top + y) * width + Math.floor(left + x)] = 16;
    }
  }
  return Buffer.concat([Buffer.from('FRAME\n'), light, Buffer.alloc((width * height) / 2, 128)]);
}

/** Holds a code before the camera. The first time gives what Chromium must be started with to see it. */
export async function cameraSees(...code: Parameters<typeof frame>) {
  const wasmBinary = readFileSync(require.resolve('zxing-wasm/writer/zxing_writer.wasm'));
  prepareZXingModule({ overrides: { wasmBinary: wasmBinary.buffer as ArrayBuffer } });
  const header = Buffer.from(`YUV4MPEG2 W${width} H${height} F5:1 Ip A1:1 C420jpeg\n`);
  mkdirSync('.cache', { recursive: true });
  const file = resolve(`.cache/picture-${process.env.JEST_WORKER_ID}.y4m`);
  // Chromium plays a film of one picture over and over. A new one is laid over it, since a shorter film would crash it.
  appendFileSync(file, '');
  writeFileSync(file, Buffer.concat([header, await frame(...code)]), { flag: 'r+' });
  return [
    '--use-fake-device-for-media-stream',
    '--use-fake-ui-for-media-stream',
    `--use-file-for-fake-video-capture=${file}`,
  ];
}
