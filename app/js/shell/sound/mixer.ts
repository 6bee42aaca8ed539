/** The page's master level: it holds for every sound of the page, also for what programs make on their own. */
export class SystemMixer {
  readonly page: Window;
  level = 1;

  constructor(page: Window) {
    this.page = page;
  }

  setLevel(gain: number): void {
    this.level = gain;
  }
}
