/** What the steps of a theme play into. */
export interface Band {
  output: GainNode;
  /** A second of noise, for drums. */
  noise: AudioBuffer;
}

/** Music that is made up as it goes. */
export interface Theme {
  /** Length of a step in seconds. */
  step: number;
  /** Plays what begins with a step, counted from 0, at a time of the context's clock. */
  play(step: number, at: number, band: Band): void;
  /** What sounds all the while; it is connected to the band's output and started here. */
  drone?(band: Band): AudioScheduledSourceNode[];
}

/** How far ahead notes are laid out, in seconds, and how often. */
const ahead = 0.25;
const every = 50;

/** Which steps are due on a clock that may have stood still. */
export class Pulse {
  private readonly step: number;
  private next: number;
  private count = 0;

  constructor(step: number, start: number) {
    this.step = step;
    this.next = start;
  }

  /** Names each step that begins soon, with its time. */
  due(now: number, play: (step: number, at: number) => void): void {
    // After a pause the music goes on from where it was, and does not make up for what was missed.
    if (this.next < now - this.step) this.next = now + 0.02;
    for (; this.next < now + ahead; this.next += this.step) play(this.count++, Math.max(now, this.next));
  }
}

/** Plays one theme at a time; another one is faded in while the old one goes. */
export class Themes {
  current: Theme | undefined;
  private readonly output: AudioNode;
  private readonly noise: AudioBuffer;
  private readonly fade: number;
  private stopCurrent: ((fade?: number) => void) | undefined;

  constructor(output: AudioNode, noise: AudioBuffer, fade = 0.5) {
    this.output = output;
    this.noise = noise;
    this.fade = fade;
  }

  /** The theme that plays already goes on. */
  play(theme: Theme | undefined): void {
    if (theme === this.current) return;
    const isFollowing = this.stopCurrent !== undefined;
    this.stop();
    this.current = theme;
    if (theme) this.stopCurrent = this.begin(theme, isFollowing ? this.fade : 0);
  }

  stop(fade = this.fade): void {
    this.stopCurrent?.(fade);
    this.stopCurrent = undefined;
    this.current = undefined;
  }

  private begin(theme: Theme, fade: number): (fade?: number) => void {
    const { context } = this.output;
    const band: Band = { output: new GainNode(context, { gain: fade > 0 ? 0 : 1 }), noise: this.noise };
    band.output.connect(this.output);
    if (fade > 0) band.output.gain.setTargetAtTime(1, context.currentTime, fade / 3);
    const drones = theme.drone?.(band) ?? [];
    const pulse = new Pulse(theme.step, context.currentTime + 0.1);
    const layOut = () => pulse.due(context.currentTime, (step, at) => theme.play(step, at, band));
    const timer = setInterval(layOut, every);
    layOut();
    return (out = this.fade) => {
      clearInterval(timer);
      const end = context.currentTime + out;
      band.output.gain.cancelScheduledValues(0);
      band.output.gain.setTargetAtTime(0, context.currentTime, out / 4);
      for (const drone of drones) drone.stop(end);
      // A silent note tells when all of it has died away, on the same clock as the music.
      const last = new ConstantSourceNode(context, { offset: 0 });
      last.connect(band.output);
      last.onended = () => band.output.disconnect();
      last.start();
      last.stop(end + 0.05);
    };
  }
}
