import type { DrumName } from '#lib/music/drums.ts';
import type { InstrumentName } from '#lib/music/instruments.ts';
import { inLanguage, type TextPair } from '#shell/texts.ts';
import { hex } from './pattern.ts';

export interface Instrument {
  id: number;
  hex: string;
  name: string;
  wave: string;
  /** The player; the drums have none. */
  player: InstrumentName | undefined;
  /** Plays the notes of the effect 0xy together, not one after the other. */
  playsChords: boolean;
  /** Some are made for the back of an orchestra; here they stand alone. */
  gain: number;
}

const rows: [name: TextPair, wave: string, player?: InstrumentName, playsChords?: boolean, gain?: number][] = [
  [['Соло', 'Lead'], 'square', 'chip', false, 1.3],
  [['Бас', 'Bass'], 'saw', 'synthBass'],
  [['Арпеджио', 'Arpeggio'], 'saw', 'arp', false, 1.8],
  [['Ударные', 'Drums'], 'noise'],
  [['Колокольчики', 'Bells'], 'sine', 'bells'],
  [['Электропианино', 'Electric Piano'], 'sine', 'rhodes', true],
  [['Орган', 'Organ'], 'organ', 'organ', true],
  [['Струнные', 'Strings'], 'saw', 'strings', true, 1.4],
  [['Флейта', 'Flute'], 'sine', 'flute'],
  [['Медь', 'Brass'], 'saw', 'brass', true],
  [['Гитара', 'Guitar'], 'string', 'nylon', true],
  [['Контрабас', 'Double Bass'], 'string', 'upright'],
  [['Кислота', 'Acid'], 'saw', 'acid'],
  [['Хор', 'Choir'], 'saw', 'choir', true, 2.2],
  [['Туба', 'Tuba'], 'saw', 'tuba'],
  [['Шкатулка', 'Music Box'], 'sine', 'musicBox', true],
  [['Удар аккордом', 'Stab'], 'saw', 'stab', true, 1.4],
];

export const instruments: readonly Instrument[] = rows.map(
  ([name, wave, player, playsChords = false, gain = 1], index) => ({
    id: index + 1,
    hex: hex(index + 1),
    get name() {
      return inLanguage(name);
    },
    wave,
    player,
    playsChords,
    gain,
  }),
);

/** What the drums do on each note from C upwards. */
export const drumKit: readonly (readonly DrumName[])[] = [
  ['kick'],
  ['rim'],
  ['snare'],
  ['clap'],
  ['softKick'],
  ['tom'],
  ['hat'],
  ['brush'],
  ['kick', 'clap'],
  ['shaker'],
  ['openHat'],
  ['kick', 'crash'],
];
