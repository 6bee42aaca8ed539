// Wind, birds and a camera, made as they are heard.

/** Paul Kellet's refined filter: its poles, and what each takes of the white noise. */
const poles = [
  [0.99886, 0.0555179],
  [0.99332, 0.0750759],
  [0.969, 0.153852],
  [0.8665, 0.3104856],
  [0.55, 0.5329522],
  [-0.7616, -0.016898],
] as const;

interface Air {
  nearThermal: boolean;
}
interface Layer {
  source: AudioBufferSourceNode;
  filter: BiquadFilterNode;
  gain: GainNode;
}

/**
 * Three noise loops (wind, rush, grass) run from the constructor on with their gains at 0, and
 * follow() alone makes them heard. Birds, shutter and chime build a few nodes for each sound, all
 * timed on the audio clock, and their sources stop by themselves. Everything passes through
 * master; birds go by way of birdBus, so that their loudness can be set apart.
 */
export class Ambience {
  readonly ctx: AudioContext;
  readonly master: GainNode;
  readonly birdBus: GainNode;
  readonly noise: AudioBuffer;
  private readonly wind: Layer;
  private readonly rush: Layer;
  private readonly grass: Layer;
  /**
   * Seconds until a bird may call, counted down by follow(), so a paused game brings no birds.
   */
  private nextBird = 1.5;

  constructor() {
    this.ctx = new AudioContext();
    this.master = new GainNode(this.ctx, { gain: 0.8 });
    this.master.connect(this.ctx.destination);
    this.birdBus = new GainNode(this.ctx, { gain: 0.5 });
    this.birdBus.connect(this.master);
    // The noise has to be there before the layers, since layer() hands this buffer to its source.
    this.noise = this.makeNoise(6);
    this.wind = this.layer('lowpass', 420, 0.5, this.master);
    this.rush = this.layer('bandpass', 1300, 0.8, this.master);
    this.grass = this.layer('highpass', 3200, 0.5, this.master);
  }

  /**
   * Adds six one-pole filters, each fed by the same white sample, to turn white noise into pink,
   * where low tones weigh more. Each side starts with empty filters and draws its own random
   * numbers, so left and right differ and the wind sounds wide.
   */
  makeNoise(seconds: number): AudioBuffer {
    const { sampleRate } = this.ctx;
    const buffer = this.ctx.createBuffer(2, Math.ceil(seconds * sampleRate), sampleRate);
    for (let side = 0; side < 2; side++) {
      const samples = buffer.getChannelData(side);
      const kept = new Float64Array(7);
      for (let at = 0; at < samples.length; at++) {
        const white = Math.random() * 2 - 1;
        // The seventh place holds a share of the previous white sample, so it is read here before
        // it is overwritten below.
        let sum = kept[6]! + white * 0.5362;
        for (const [pole, [keeps, takes]] of poles.entries()) {
          kept[pole] = keeps * kept[pole]! + white * takes;
          sum += kept[pole]!;
        }
        kept[6] = white * 0.115926;
        // The filters add up to far more than 1, and this factor brings the sum back to about −1
        // to 1.
        samples[at] = sum * 0.11;
      }
    }
    return buffer;
  }

  /**
   * Without `to` the gain stays unconnected, and the caller has to lead it somewhere.
   */
  layer(type: BiquadFilterType, frequency: number, q: number, to?: AudioNode): Layer {
    const { ctx } = this;
    const source = new AudioBufferSourceNode(ctx, { buffer: this.noise, loop: true });
    const filter = new BiquadFilterNode(ctx, { type, frequency, Q: q });
    const gain = new GainNode(ctx, { gain: 0 });
    source.connect(filter).connect(gain);
    if (to) gain.connect(to);
    // All layers loop one buffer. Each begins at its own random place within the first 3.5 of its
    // 6 seconds, or they would swell in step.
    source.start(0, Math.random() * 3.5);
    return { source, filter, gain };
  }

  /**
   * One note that glides from f0 to f1. Both must be above zero, and so must the volume, because
   * an exponential ramp cannot touch or cross it. The oscillator is handed back so that song() can
   * make its pitch tremble.
   */
  tone(
    start: number,
    duration: number,
    f0: number,
    f1: number,
    to: AudioNode,
    type: OscillatorType = 'sine',
    volume = 1,
  ): OscillatorNode {
    const { ctx } = this;
    const oscillator = new OscillatorNode(ctx, { type, frequency: f0 });
    // A ramp runs from the event before it. Without this one the glide would begin when the method
    // is called, not at `start`.
    oscillator.frequency.setValueAtTime(f0, start);
    oscillator.frequency.exponentialRampToValueAtTime(f1, start + duration);
    const gain = new GainNode(ctx, { gain: 0 });
    gain.gain.setValueAtTime(0, start);
    // A short rise avoids a click. A chirp of 0.06 s takes the full 0.012 s; only notes under 0.04
    // s rise faster, within 30% of their length.
    gain.gain.linearRampToValueAtTime(volume, start + Math.min(0.012, duration * 0.3));
    gain.gain.exponentialRampToValueAtTime(0.001, start + duration);
    oscillator.connect(gain).connect(to);
    oscillator.start(start);
    oscillator.stop(start + duration + 0.02);
    return oscillator;
  }

  /**
   * Starts at full volume, which gives a click its edge, and fades to 0.001. A random offset of up
   * to 2 s keeps bursts from sounding alike, and still leaves 4 s of noise to play. The filter is
   * returned for whoever wants to sweep it.
   */
  noiseBurst(
    start: number,
    duration: number,
    volume: number,
    type: BiquadFilterType,
    frequency: number,
    to: AudioNode = this.master,
  ): BiquadFilterNode {
    const { ctx } = this;
    const source = new AudioBufferSourceNode(ctx, { buffer: this.noise });
    const filter = new BiquadFilterNode(ctx, { type, frequency });
    const gain = new GainNode(ctx, { gain: volume });
    gain.gain.setValueAtTime(volume, start);
    gain.gain.exponentialRampToValueAtTime(0.001, start + duration);
    source.connect(filter).connect(gain).connect(to);
    source.start(start, Math.random() * 2, duration + 0.05);
    return filter;
  }

  // ── Birds ──

  bird({ nearThermal }: Air): void {
    const start = this.ctx.currentTime + 0.05;
    const panner = new StereoPannerNode(this.ctx, { pan: Math.random() * 1.6 - 0.8 });
    const out = new GainNode(this.ctx, { gain: 0.2 + 0.3 * Math.random() });
    out.connect(panner).connect(this.birdBus);
    // One draw shares out the calls. Near a thermal: hawk 35%, chirps 10%, song 33%, trill 22%.
    // Elsewhere the hawk's part falls to the chirps, which then have 45%.
    const call = Math.random();
    if (nearThermal && call < 0.35) this.hawk(start, out);
    else if (call < 0.45) this.chirps(start, out);
    else if (call < 0.78) this.song(start, out);
    else this.trill(start, out);
    // The longest calls, a trill or a song of four notes, take about 1.8 s, so by then the panner
    // has nothing left to play.
    setTimeout(() => panner.disconnect(), 4000);
  }
  song(start: number, to: AudioNode): void {
    let at = start;
    let f = 1700 + 900 * Math.random();
    for (let left = 2 + Math.floor(3 * Math.random()); left > 0; left--) {
      const duration = 0.14 + 0.16 * Math.random();
      // A note ends at 0.85 to 1.2 times its first pitch, and the next starts at 0.9 to 1.2 times
      // that end, so the tune wanders instead of jumping. With middle draws 2000 Hz slides to
      // 2050, and the next note starts near 2153.
      const end = f * (0.85 + 0.35 * Math.random());
      const note = this.tone(at, duration, f, end, to, 'sine', 0.5);
      this.tremble(at, duration, 7, 35, note.frequency);
      at += duration + 0.05 + 0.1 * Math.random();
      f = end * (0.9 + 0.3 * Math.random());
    }
  }
  /**
   * A slow sine connected to a parameter is added to whatever is scheduled there, so the value
   * swings by `depth` to both sides of its own course.
   */
  private tremble(start: number, duration: number, rate: number, depth: number, of: AudioParam): void {
    const oscillator = new OscillatorNode(this.ctx, { frequency: rate });
    const gain = new GainNode(this.ctx, { gain: depth });
    oscillator.connect(gain).connect(of);
    oscillator.start(start);
    oscillator.stop(start + duration + 0.05);
  }
  trill(start: number, to: AudioNode): void {
    const duration = 0.8 + Math.random();
    const carrier = new OscillatorNode(this.ctx, { frequency: 3600 + 900 * Math.random() });
    const gain = new GainNode(this.ctx, { gain: 0 });
    gain.gain.setValueAtTime(0, start);
    gain.gain.linearRampToValueAtTime(0.2, start + 0.08);
    // Holds the volume until 0.1 s before the end. Without this event the fade would stretch back
    // to the end of the rise.
    gain.gain.setValueAtTime(0.2, start + duration - 0.1);
    gain.gain.linearRampToValueAtTime(0, start + duration);
    this.tremble(start, duration, 24 + 14 * Math.random(), 500, carrier.frequency);
    // While the volume is held at 0.2, this moves it between 0.1 and 0.3.
    this.tremble(start, duration, 11, 0.1, gain.gain);
    carrier.connect(gain).connect(to);
    carrier.start(start);
    carrier.stop(start + duration + 0.05);
  }
  hawk(start: number, to: AudioNode): void {
    const cry = new OscillatorNode(this.ctx, { type: 'sawtooth', frequency: 2300 });
    cry.frequency.setValueAtTime(2300, start);
    cry.frequency.exponentialRampToValueAtTime(1500, start + 0.9);
    // The filter stays at 2200 Hz while the cry falls from 2300 to 1500, so its ground tone slides
    // out of the band and the call grows thinner.
    const filter = new BiquadFilterNode(this.ctx, { type: 'bandpass', frequency: 2200, Q: 2.5 });
    const gain = new GainNode(this.ctx, { gain: 0 });
    gain.gain.setValueAtTime(0, start);
    gain.gain.linearRampToValueAtTime(0.12, start + 0.05);
    gain.gain.exponentialRampToValueAtTime(0.001, start + 0.9);
    cry.connect(filter).connect(gain).connect(to);
    cry.start(start);
    cry.stop(start + 0.95);
  }
  chirps(start: number, to: AudioNode): void {
    const f = 2900 + 1300 * Math.random();
    // The limit is drawn anew before each chirp: three are certain, a fourth comes two times in
    // three, and a fifth after it one time in three.
    for (let at = 0; at < 3 + Math.floor(Math.random() * 3); at++)
      this.tone(start + at * 0.13, 0.06, f, f * 1.35, to, 'sine', 0.4);
  }

  // ── The camera, and the last picture ──

  shutter(): void {
    const now = this.ctx.currentTime;
    this.noiseBurst(now, 0.03, 0.9, 'bandpass', 2600);
    this.noiseBurst(now + 0.09, 0.05, 0.7, 'bandpass', 1500);
    // The print comes out.
    const motor = this.noiseBurst(now + 0.3, 0.7, 0.22, 'bandpass', 500);
    // The motor's pitch climbs until the burst itself has faded, at 0.3 + 0.7 = 1 s.
    motor.frequency.linearRampToValueAtTime(820, now + 1);
  }
  chime(): void {
    const now = this.ctx.currentTime;
    for (const [at, f] of [523, 659, 784, 1047, 1319].entries())
      this.tone(now + at * 0.16, 2.4, f, f, this.master, 'sine', 0.16);
  }

  /** Faster is louder; low over the grass one hears it. */
  follow(
    dt: number,
    { speed, height, nearThermal, cloud }: Air & { speed: number; height: number; cloud: number },
  ): void {
    const now = this.ctx.currentTime;
    // Runs from about 0 at the slowest flight to 1 at a speed of 74. At the cruising speed of 31
    // it is 0.28, which gives the wind, away from clouds, a volume of 0.42 and a cutoff near 436
    // Hz.
    const rush = (speed - 14) / 60;
    this.wind.gain.gain.setTargetAtTime(0.28 + rush * 0.5 + cloud * 0.3, now, 0.3);
    this.wind.filter.frequency.setTargetAtTime(260 + rush * 620, now, 0.3);
    // Squared, so that it is hardly there at cruising speed (0.04) and roars only in a dive (0.5).
    this.rush.gain.gain.setTargetAtTime(rush * rush * 0.5, now, 0.2);
    this.grass.gain.gain.setTargetAtTime(Math.max(0, 1 - height / 26) * 0.16 * (0.4 + rush), now, 0.2);
    this.nextBird -= dt;
    // The countdown goes on inside a cloud, so a bird that was due there may call as soon as the
    // air clears.
    if (this.nextBird > 0 || cloud > 0.3) return;
    // The wait is drawn anew even when one is too high for a bird to be heard; that turn simply
    // passes in silence.
    this.nextBird = 0.8 + Math.random() * (height < 160 ? 3 : 8);
    if (height < 260 || nearThermal) this.bird({ nearThermal });
  }

  pause(isPaused: boolean): void {
    // Suspending also stops the audio clock, so sounds already scheduled go on from where they
    // were. A refusal, such as from a closed context, changes nothing for the game.
    void (isPaused ? this.ctx.suspend() : this.ctx.resume()).catch(() => {});
  }
  close(): void {
    void this.ctx.close().catch(() => {});
  }
}
