const delays = [0, 80, 250, 600];

/** Some phones stop scrolling an area whose content has just changed. Moving it by a pixel and back wakes it. */
export class ScrollWake {
  private timers: ReturnType<typeof setTimeout>[] = [];

  constructor(private readonly area: () => Promise<HTMLElement> | undefined) {}

  schedule(): void {
    this.stop();
    this.timers = delays.map((delay) => setTimeout(() => void this.wake(), delay));
  }

  stop(): void {
    this.timers.forEach(clearTimeout);
  }

  private async wake(): Promise<void> {
    const area = await this.area()?.catch(() => null);
    if (!area) return;
    Object.assign(area.style, { overflowY: 'auto', touchAction: 'pan-y' });
    const { scrollTop } = area;
    area.scrollTop = scrollTop + 1;
    area.scrollTop = scrollTop;
  }
}
