// Runs in the browser.

/** x and y, both as parts of the surface's width. */
export type Point = [number, number];

const INK = '#0b5e6b';

/** Draws strokes on a canvas, and again when its size changes. */
export class WritingSurface {
  private readonly canvas: HTMLCanvasElement;
  private strokes: Point[][] = [];

  constructor(canvas: HTMLCanvasElement) {
    this.canvas = canvas;
    new ResizeObserver(() => this.draw()).observe(canvas);
  }

  add(stroke: Point[]) {
    this.strokes.push(stroke);
    this.draw();
  }

  clear() {
    this.strokes = [];
    this.draw();
  }

  pointAt({ offsetX, offsetY }: PointerEvent): Point {
    const { clientWidth } = this.canvas;
    return [offsetX, offsetY].map((at) => Math.round((at / clientWidth) * 1000) / 1000) as Point;
  }

  draw() {
    const { canvas } = this;
    const { clientWidth: width, clientHeight: height } = canvas;
    const scale = devicePixelRatio;
    canvas.width = width * scale;
    canvas.height = height * scale;
    canvas.dataset.strokes = String(this.strokes.length);
    const context = canvas.getContext('2d')!;
    context.scale(scale, scale);
    Object.assign(context, { strokeStyle: INK, lineWidth: 3, lineCap: 'round', lineJoin: 'round' });
    for (const stroke of this.strokes) {
      context.beginPath();
      for (const [x, y] of stroke) context.lineTo(x * width, y * width);
      context.stroke();
    }
  }
}
