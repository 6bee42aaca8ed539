import type { Lifetime } from '../../lib/lifetime.ts';

/** What happens on the line, in this order; a busy line or a person who answers ends it. */
export type CallStage = 'tone' | 'dialling' | 'ringing' | 'busy' | 'voice' | 'handshake' | 'carrier';

export interface Call {
  number: string;
  /** Who is there: a modem, if nothing else is said. */
  answers?: 'modem' | 'busy' | 'voice';
  /** Lets one hear the line; in silence the modems are quicker. */
  speaker?: boolean;
  onStage(stage: CallStage): void;
}

const quietHandshake = 3;
const toneSeconds = 1.2;
const ringSeconds = 1.6;

const busySignal = [0, 0.7, 1.4, 2.1].map((t) => ({ f: 425, t, d: 0.35 }));

/** A stage, and what begins it; answers how many seconds it lasts. */
type Step = [stage: CallStage, begin: () => number];

let holder: string | undefined;

/** There is one telephone line in the flat. Answers false when somebody holds it already. */
export function takeLine(name: string, life: Lifetime): boolean {
  if (holder !== undefined || life.ended) return false;
  holder = name;
  life.onEnd(() => {
    holder = undefined;
    window.soundSys?.stopModemAudio();
  });
  return true;
}
/** Who holds the line now. */
export const lineHolder = (): string | undefined => holder;

/** Dials, rings and shakes hands, as long as `life` lasts. */
export function placeCall({ number, answers = 'modem', speaker = true, onStage }: Call, life: Lifetime): void {
  const sound = speaker ? window.soundSys : undefined;
  const busy: Step = ['busy', () => (sound?.playPinballTones(busySignal, 'sine', 0.12), 0)];
  const handshake: Step = ['handshake', () => sound?.playModemHandshake() ?? quietHandshake];
  const carrier: Step = ['carrier', () => 0];
  const voice: Step = ['voice', () => 0];
  const stages: Step[] = [
    ['tone', () => (sound?.playDialTone(), toneSeconds)],
    ['dialling', () => sound?.playModemDialing(number) ?? number.length * 0.1],
    [
      'ringing',
      () => {
        sound?.stopModemAudio();
        sound?.playRingbackTone(sound.ctx?.currentTime ?? 0, ringSeconds);
        return ringSeconds + 0.6;
      },
    ],
    ...{ modem: [handshake, carrier], busy: [busy], voice: [voice] }[answers],
  ];
  const go = (index: number) => {
    const stage = stages[index];
    if (!stage || life.ended) return;
    const seconds = stage[1]();
    onStage(stage[0]);
    if (stages[index + 1]) life.after(seconds * 1000, () => go(index + 1));
  };
  go(0);
}
