import { glide, playNoise, playNote, tone } from '#lib/voice.ts';
import { soundSys } from '#shell/sound.ts';

/** Where a game's tones go; none while it has to be silent. */
export interface Speaker {
  (): AudioContext | null;
  /** The game is closed. */
  end?(): void;
}

/** The machine's sound card, as soon as something else has woken it, and unless it is muted. */
export const machineSpeaker: Speaker = () => {
  if (!soundSys.ctx || soundSys.muted) return null;
  soundSys.ensureContext();
  return soundSys.ctx;
};

/** A sound card of the game's own, made with its first tone and given back when its window closes. */
export function ownSpeaker(): Speaker {
  let context: AudioContext | undefined;
  const speaker = () => {
    context ??= new AudioContext();
    if (context.state === 'suspended') void context.resume();
    return context;
  };
  const end = () => {
    void context?.close();
    context = undefined;
  };
  return Object.assign(speaker, { end });
}

/** Calls `play` with the time and the place to play to. A machine that cannot sound is silent. */
function use(speaker: Speaker, play: (output: AudioNode, now: number) => void): void {
  try {
    const context = speaker();
    if (context) play(context.destination, context.currentTime);
  } catch {
    // No sound card.
  }
}

export function sound(
  speaker: Speaker,
  pitch: number,
  seconds: number,
  wave: OscillatorType,
  level: number,
  at = 0,
): void {
  use(speaker, (output, now) => playNote(output, now, tone(wave, pitch, level, seconds, at)));
}

/** A thud, a crash, a hiss: noise around a pitch that falls to a third. */
export function rustle(speaker: Speaker, pitch: number, seconds: number, level: number): void {
  const filter = { type: 'bandpass', frequency: glide(pitch, pitch / 3, seconds), quality: 0.8 } as const;
  use(speaker, (output, now) =>
    playNoise(output, now, { filter, level: glide(level, 0.0001, seconds), length: seconds }),
  );
}
