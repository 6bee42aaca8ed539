import { dataAddress } from '../../lib/data-address.ts';
import type { Song } from '../../lib/music/notation.ts';
import { recordAside } from '../../lib/music/record.ts';
import { vfs } from '../files.ts';
import type { TextPair } from '../texts.ts';
import type { SongName } from './songs.ts';

export interface DiscTrack {
  num: number;
  title: TextPair;
  /** How long the track is on the disc; its tune returns until then. */
  durationSec: number;
  /** Programs and files: nothing to listen to. */
  isData: boolean;
}

export interface Disc {
  artist: TextPair;
  title: TextPair;
  tracks: readonly DiscTrack[];
}

type Row = readonly [russian: string, english: string, length: string, song?: SongName];

const shelf: Record<string, { artist: TextPair; title: TextPair; rows: readonly Row[] }> = {
  playmoor_09_1998: {
    artist: ['Сводный оркестр редакции', 'The Editors’ Own Orchestra'],
    title: ['Playmoor № 9: фонотека', 'Playmoor No. 9: The Music'],
    rows: [
      ['Данные', 'Data', '41:06'],
      ['Утро в сосновом модеме', 'Morning in a Pine Modem', '3:24', 'pineModem'],
      ['Овца на обложке', 'The Sheep on the Cover', '2:37', 'coverSheep'],
      ['Skullhunt: коридор семь', 'Skullhunt: Corridor Seven', '3:06', 'skullhunt'],
      ['Папоротник цветёт', 'The Fern Is in Flower', '3:58', 'fernhunt'],
      ['Патч 1.02', 'Patch 1.02', '3:48', 'patch'],
      ['Сдача номера, 4:30', 'Going to Press, 4:30', '4:30', 'deadline'],
      ['Пункта восемь нет', 'There Is No Paragraph Eight', '1:28', 'noPointEight'],
    ],
  },
  office_games_98: {
    artist: ['Оркестр второго этажа', 'The Second Floor Orchestra'],
    title: ['Офисные игры ’98', 'Office Games ’98'],
    rows: [
      ['Данные', 'Data', '12:20'],
      ['Степлер с наклейкой', 'A Stapler with a Sticker', '2:40', 'stapler'],
      ['Лифт до обеда', 'The Lift before Lunch', '3:33', 'lift'],
      ['Кресла до лифта', 'Chairs to the Lift', '2:24', 'chairs'],
      ['Совещание о совещании', 'A Meeting about the Meeting', '4:55', 'meeting'],
      ['Кактус отдела кадров', 'The Cactus of Personnel', '3:15', 'cactus'],
    ],
  },
  office_games_2: {
    artist: ['Оркестр второго этажа и голуби', 'The Second Floor Orchestra and Pigeons'],
    title: ['Офисные игры 2', 'Office Games 2'],
    rows: [
      ['Данные', 'Data', '14:02'],
      ['Приказ № 14-Б', 'Order No. 14-B', '2:17', 'order'],
      ['Картонный начальник', 'The Cardboard Boss', '2:33', 'cardboard'],
      ['17:59, срочно', '17:59, Urgent', '1:01', 'urgent'],
      ['Голубь в форточке', 'A Pigeon in the Window', '3:09', 'pigeon'],
      ['Провод смотали без нас', 'They Wound Up the Cable without Us', '4:24', 'cable'],
    ],
  },
};

export const magazineDisc = 'playmoor_09_1998';

const secondsOf = (length: string) => length.split(':').reduce((sum, part) => sum * 60 + Number(part), 0);

/** What can be heard of the discs that lie beside the machine, by disc id. */
export const musicDiscs: Readonly<Record<string, Disc>> = Object.fromEntries(
  Object.entries(shelf).map(([id, { artist, title, rows }]) => [
    id,
    {
      artist,
      title,
      tracks: rows.map(([russian, english, length, song], index) => ({
        num: index + 1,
        title: [russian, english],
        durationSec: secondsOf(length),
        isData: !song,
      })),
    },
  ]),
);

/** The id of the disc in the drive; nothing while it is empty. */
export const insertedDisc = (): string | undefined =>
  vfs.isCdRomInserted() ? vfs.cdRomState.discId || magazineDisc : undefined;

/** The last tracks that were read, so that going on and back needs no waiting. */
const lastRead = new Map<string, Promise<string>>();

/**
 * A track's sound as a WAV data address that can be played round and round. The tune is worked out in a worker, which
 * takes about as long as a drive needs to find the track.
 */
export function readTrack(discId: string, num: number, sampleRate = 32000): Promise<string> {
  const key = `${discId} ${num} ${sampleRate}`;
  const known = lastRead.get(key);
  if (known) return known;
  const reading = record(discId, num, sampleRate);
  lastRead.set(key, reading);
  reading.catch(() => lastRead.delete(key));
  if (lastRead.size > 3) lastRead.delete(lastRead.keys().next().value!);
  return reading;
}

async function record(discId: string, num: number, sampleRate: number): Promise<string> {
  const bytes = await recordAside({ song: await songOfTrack(discId, num), sampleRate, loop: true });
  return dataAddress(new Blob([bytes], { type: 'audio/wav' }));
}

/** The tune of a track; an unknown disc holds what the magazine's does. */
export async function songOfTrack(discId: string, num: number): Promise<Song> {
  const { songs } = await import('./songs.ts');
  const name = (shelf[discId] ?? shelf[magazineDisc])?.rows[num - 1]?.[3];
  if (!name) throw new Error(`Track ${num} of ${discId} holds no sound`);
  return songs[name];
}
