import { steadyTime } from '../../core/dates/measuredTime';
/** A stopwatch that can be paused; its readings never go back. */
export class ActiveTime {
  private startedAt: number | null = null;
  private total = 0;

  /** Milliseconds */
  read(): number {
    return this.total + (this.startedAt === null ? 0 : steadyTime() - this.startedAt);
  }

  resume() {
    this.startedAt ??= steadyTime();
  }

  pause() {
    this.total = this.read();
    this.startedAt = null;
  }
}
