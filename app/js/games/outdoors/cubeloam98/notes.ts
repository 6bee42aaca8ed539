interface Toast {
  name: string;
  desc: string;
  t: number;
}

/** What is shown over the picture for a while, and then is gone. */
export class Notes {
  toasts: Toast[] = [];
  messages: { text: string; t: number }[] = [];
  hurtFlash = 0;
  wake = 0;
  /** Since another thing was taken into the hand. */
  chosen = 9;
  private lastHeld = 0;

  /** Something on them changes from frame to frame. */
  get isMoving(): boolean {
    return this.toasts.length + this.messages.length > 0 || this.hurtFlash + this.wake > 0 || this.chosen < 2.2;
  }

  clear(): void {
    this.toasts = [];
    this.messages = [];
  }

  pass(seconds: number, held: number): void {
    this.hurtFlash = Math.max(0, this.hurtFlash - seconds);
    this.wake = Math.max(0, this.wake - seconds * 0.6);
    for (const note of [...this.toasts.slice(0, 2), ...this.messages]) note.t -= seconds;
    this.toasts = this.toasts.filter(({ t }) => t > 0);
    this.messages = this.messages.filter(({ t }) => t > 0);
    this.chosen = held === this.lastHeld ? this.chosen + seconds : 0;
    this.lastHeld = held;
  }
}
