// Runs in the browser.

/** x and y, both as parts of the sheet's width. */
export type Point = [number, number];

/** Width by height of the sheet. Wherever it is shown, all of it fits in. */
export const SHEET = 5 / 3;

const INK = '#0b5e6b';

/** Draws strokes on a canvas, and again when its size changes. */
export class WritingSurface {
  private readonly canvas: HTMLCanvasElement;
  private strokes: Point[][] = [];

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
    new ResizeObserver(() => this.draw()).observe(canvas);
  }

  add(...strokes: Point[][]) {
    this.strokes.push(...strokes);
    this.draw();
  }

  clear() {
    this.strokes = [];
    this.draw();
  }

  private sheet() {
    const { clientWidth, clientHeight } = this.canvas;
    const width = Math.min(clientWidth, clientHeight * SHEET);
    return { width, left: (clientWidth - width) / 2 };
  }

  pointAt({ offsetX, offsetY }: PointerEvent): Point {
    const { width, left } = this.sheet();
    return [offsetX - left, offsetY].map((at) => Math.round((at / width) * 1000) / 1000) as Point;
  }

  draw() {
    const { canvas } = this;
    const { width, left } = this.sheet();
    const scale = devicePixelRatio;
    canvas.width = canvas.clientWidth * scale;
    canvas.height = canvas.clientHeight * scale;
    canvas.dataset.strokes = String(this.strokes.length);
    const context = canvas.getContext('2d')!;
    context.scale(scale, scale);
    Object.assign(context, { strokeStyle: INK, lineWidth: 3, lineCap: 'round', lineJoin: 'round' });
    for (const stroke of this.strokes) {
      context.beginPath();
      for (const [x, y] of stroke) context.lineTo(left + x * width, y * width);
      context.stroke();
    }
  }
}
