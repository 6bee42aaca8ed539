/** Short sounds, each made of one tone: its pitch from start to end, how long it lasts, and its wave. */
const tones: Record<string, { from: number; to: number; seconds: number; type: OscillatorType }> = {
  beep: { from: 880, to: 880, seconds: 0.12, type: 'square' },
  jump: { from: 260, to: 620, seconds: 0.18, type: 'triangle' },
  hit: { from: 160, to: 50, seconds: 0.16, type: 'sawtooth' },
  coin: { from: 990, to: 1320, seconds: 0.22, type: 'square' },
  engine: { from: 70, to: 74, seconds: 0.1, type: 'sawtooth' },
};

/**
 * The audio context is made at the first sound and shared by later ones until end closes it.
 */
export class GameSounds {
  private context: AudioContext | null = null;

  play({ wave, pitch, volume }: { wave: string; pitch: number; volume: number }): void {
    const tone = tones[wave];
    // An unknown name stays silent and opens no audio context.
    if (!tone) return;
    this.context ??= new AudioContext();
    const { currentTime: now, destination } = this.context;
    const [source, gain] = [this.context.createOscillator(), this.context.createGain()];
    source.type = tone.type;
    // The ramp needs this value as its starting point. Pitch scales both ends: jump at pitch 2
    // goes from 520 to 1240 Hz.
    source.frequency.setValueAtTime(tone.from * pitch, now);
    source.frequency.exponentialRampToValueAtTime(tone.to * pitch, now + tone.seconds);
    gain.gain.setValueAtTime(volume * 0.25, now);
    // An exponential ramp cannot reach 0, so the sound fades to 0.001 before it stops, which
    // avoids a click.
    gain.gain.exponentialRampToValueAtTime(0.001, now + tone.seconds);
    source.connect(gain).connect(destination);
    source.start(now);
    source.stop(now + tone.seconds);
  }

  end(): void {
    this.context?.close();
    this.context = null;
  }
}
