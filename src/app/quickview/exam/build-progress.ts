import { computed, signal } from '@angular/core';

const tickMs = 320;
/** While the server works the progress nears this value and never reaches it. */
const furthest = 94;

const stages: readonly [from: number, label: string][] = [
  [86, 'Finalizing your exam…'],
  [74, 'Adding answer explanations…'],
  [58, 'Drafting clinical questions…'],
];

/** How far an exam is. The server does not say: it is guessed from the time that exams take. */
export class BuildProgress {
  private readonly value = signal(0);
  private tick?: ReturnType<typeof setInterval>;
  private finish?: ReturnType<typeof setTimeout>;
  readonly loadProgress = computed(() => Math.round(this.value()));
  readonly loadStageLabel = signal('');
  readonly loadEtaLabel = computed(() => etaLabelOf(this.loadProgress()));

  reset(): void {
    this.stop();
    this.value.set(0);
    this.loadStageLabel.set('Loading UpToDate topic…');
  }

  /** It never goes back. */
  reach(value: number, stage?: string): void {
    this.value.update((before) => Math.min(100, Math.max(before, value)));
    if (stage) this.loadStageLabel.set(stage);
  }

  beginAiProgress(): void {
    this.stop();
    this.reach(38, 'Building your exam questions…');
    this.tick = setInterval(() => this.move(), tickMs);
  }

  /** Shows the end for a moment, then runs `then`. */
  end(cached: boolean, then: () => void): void {
    this.stop();
    this.reach(100, cached ? 'Exam loaded — ready to start' : 'Exam ready — let’s go');
    this.finish = setTimeout(then, cached ? 260 : 420);
  }

  stop(): void {
    clearInterval(this.tick);
    clearTimeout(this.finish);
  }

  private move(): void {
    const before = this.value();
    if (before >= furthest) return;
    const next = before + Math.max(0.35, 0.045 * (furthest - before));
    const stage = stages.find(([from]) => next >= from && before < from);
    this.reach(next, stage?.[1]);
  }
}

export function etaLabelOf(progress: number): string {
  if (progress >= 100) return 'Ready';
  return progress >= 92 ? 'Almost done' : `About ${Math.max(4, Math.round(0.55 * (100 - progress)))}s remaining`;
}
