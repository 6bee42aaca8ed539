import { type Cast, dialogue, type Spoken, voice } from '#kits/films/speech.ts';
import { who } from './stage.ts';

/** Fyodor: whatever he feels, all tenants of the house feel it, too. */
export const cast: Cast<typeof who> = {
  [who]: voice('man', { key: 45, pace: 1.02, range: 1.35, growl: 0.08, breath: 0.06, room: 0.1 }),
};

type Way = NonNullable<Spoken['way']>;
/** What he says: when, in Russian and in English, and how. */
export const says = (lines: readonly (readonly [at: number, text: string, en: string, way?: Way])[]): Spoken[] =>
  dialogue(
    cast,
    lines.map(([at, text, en, way]) => [at, who, text, { en, ...(way && { way }) }]),
  );

/** Those who always write. Each has the same colour in every video. */
const colours = {
  kolyan99: '#f2a948',
  pavel_28800: '#78c2f2',
  svetlana_d: '#f28cb4',
  zoo_vahta: '#8ed48a',
  prof_lomov: '#c9b2f5',
  kapitan_tapok: '#f0dc62',
  masha_u_okna: '#7fe0cf',
  fanat_fedora: '#ff7a6a',
} as const;
export type Regular = keyof typeof colours;

/** `[[−3, 'kolyan99', 'включай'], …]` with the colours of the names. */
export const chat = (rows: readonly (readonly [t: number, name: Regular, text: string])[]) =>
  rows.map(([t, name, text]) => [t, name, colours[name], text] as const);
