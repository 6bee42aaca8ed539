/** What a telephone tells of itself, where it tells anything. */
export class Phone {
  private angle = Number.NaN;

  constructor(signal: AbortSignal) {
    window.addEventListener(
      'deviceorientation',
      ({ beta, gamma }) => {
        if (beta === null || gamma === null) return;
        const turn = screen.orientation?.angle ?? 0;
        // Held upright it leans aside, lying down it leans forwards.
        this.angle = turn === 90 ? beta : turn === 270 ? -beta : gamma;
      },
      { signal },
    );
  }

  /** A record, as text. */
  memory(): string {
    const { deviceMemory = 0 } = navigator as Navigator & { deviceMemory?: number };
    return JSON.stringify({ totalMB: deviceMemory * 1024, lowRam: deviceMemory > 0 && deviceMemory <= 1 });
  }
  /** Degrees, or no number where nobody measures them. */
  tilt(): number {
    return this.angle;
  }
  exit(): void {
    history.back();
  }
}
