import { monotonicTime } from '../../core/dates/measuredTime';

/** A stopwatch that can be paused; its readings never go back. */
export class ActiveTime {
  private startedAt: number | null = null;
  private total = 0;

  /** Milliseconds */
  read(): number {
    return this.total + (this.startedAt === null ? 0 : monotonicTime() - this.startedAt);
  }

  resume() {
    this.startedAt ??= monotonicTime();
  }

  pause() {
    this.total = this.read();
    this.startedAt = null;
  }
}
