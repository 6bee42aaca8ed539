const newsSteps = 300;

/** The line at the foot: what is new stands there for a moment before the ground under the pointer is described again. */
export class StatusLine {
  private said = '';
  private left = 0;

  get text(): string {
    return this.said;
  }
  get isNew(): boolean {
    return this.said !== '' && this.left > 0;
  }
  tell(text: string): void {
    this.said = text;
    this.left = newsSteps;
  }
  step(): void {
    if (this.left > 0) this.left--;
  }
}
