import { layOver, readStored, writeStored } from '#lib/stored.ts';
import { inLanguage } from '#shell/texts.ts';

/** What the user wants to read from across the room. */
export interface Marquee {
  /** Empty until the user has written something. */
  text: string;
  colour: string;
  /** From 1 to 10. */
  speed: number;
  /** Each time at another height. */
  wanders: boolean;
}

export const marqueeKey = 'orvane_marquee';
const usual: Readonly<Marquee> = { text: '', colour: '#ffff00', speed: 5, wanders: true };

export function readMarquee(): Marquee {
  const marquee = readStored<Marquee>(marqueeKey, { ...usual }, layOver);
  return {
    ...marquee,
    text: marquee.text || inLanguage(['Ушёл за хлебом. Ничего не трогать!', 'Gone for bread. Touch nothing!']),
  };
}

export const saveMarquee = (marquee: Marquee): boolean => writeStored(marqueeKey, marquee);
