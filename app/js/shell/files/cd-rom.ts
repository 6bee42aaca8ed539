import { readStored, writeStored } from '../../lib/stored.ts';
import { addTexts, t } from '../texts.ts';
import type { Children } from './node.ts';

export interface CdRomState {
  inserted: boolean;
  discId: string;
  /** The drive's displayed name while the disc is in. */
  label: string;
  volumeLabel: string;
}

addTexts({
  'cdrom.magazineLabel': ['Playmoor (D:)', 'Playmoor (D:)'],
  'cdrom.officeLabel': ['Офисные игры ’98 (D:)', 'Office Games ’98 (D:)'],
  'cdrom.office2Label': ['Офисные игры 2 (D:)', 'Office Games 2 (D:)'],
});

/** The discs that lie beside the machine. */
const discs = new Map([
  ['playmoor_09_1998', { label: 'cdrom.magazineLabel', volumeLabel: 'PLAYMOOR_09_98' }],
  ['office_games_98', { label: 'cdrom.officeLabel', volumeLabel: 'OFFICE_GAMES' }],
  ['office_games_2', { label: 'cdrom.office2Label', volumeLabel: 'OFFICE_GAMES_2' }],
]);

/** Their ids, in the order in which they lie there. */
export const discIds: readonly string[] = [...discs.keys()];

const storageKey = 'orvane_cdrom_state';

export function readCdRom(): CdRomState {
  const [usual] = discIds as [string];
  const kept = readStored(storageKey, discState(usual));
  return discs.has(kept.discId) ? kept : { ...discState(usual), inserted: kept.inserted };
}
export const keepCdRom = (state: CdRomState): boolean => writeStored(storageKey, state);

export function discState(discId: string): CdRomState {
  const disc = discs.get(discId);
  return {
    inserted: true,
    discId,
    label: disc ? t(disc.label) : 'CD-ROM (D:)',
    volumeLabel: disc?.volumeLabel ?? discId.toUpperCase(),
  };
}

/** The drive's name in the language in use, whatever language the disc was inserted in. */
export const discLabel = ({ discId, label }: CdRomState): string => {
  const disc = discs.get(discId);
  return disc ? t(disc.label) : label;
};

type DiscContents = typeof import('./disc-contents.ts');
let contents: DiscContents | undefined;

/** What is on the discs comes after the desktop; until then they seem empty. */
export async function loadDiscs(): Promise<void> {
  contents = await import('./disc-contents.ts');
}

export const childrenOfDisc = ({ inserted, discId }: CdRomState): Children =>
  (inserted && contents?.childrenOf(discId)) || {};
