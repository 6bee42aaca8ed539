const [nearest, farthest] = [4, 0.4];

/** The map over the view: open or not, and how near one looks at it. */
export class Chart {
  private isShown = false;
  private scale = 1;

  get isOpen(): boolean {
    return this.isShown;
  }

  get zoom(): number {
    return this.scale;
  }

  toggle(): void {
    this.isShown = !this.isShown;
  }

  close(): void {
    this.isShown = false;
  }

  zoomBy(factor: number): void {
    this.scale = Math.max(farthest, Math.min(nearest, this.scale * factor));
  }
}
