import { tunes as acornduo } from '../cartridges/acornduo/tunes.ts';
import { tunes as bladeclash } from '../cartridges/bladeclash/tunes.ts';
import { tunes as blockdash } from '../cartridges/blockdash/tunes.ts';
import { tunes as dropstack } from '../cartridges/dropstack/tunes.ts';
import { tunes as inkpanel } from '../cartridges/inkpanel/tunes.ts';
import { tunes as islehop } from '../cartridges/islehop/tunes.ts';
import { tunes as jungleguns } from '../cartridges/jungleguns/tunes.ts';
import { tunes as ringrush } from '../cartridges/ringrush/tunes.ts';
import { tunes as tankyard } from '../cartridges/tankyard/tunes.ts';
import { type Tune, type Tunes, tune } from './notes.ts';

const songs: Readonly<Record<string, Tunes | undefined>> = {
  tankyard,
  blockdash,
  jungleguns,
  acornduo,
  ringrush,
  bladeclash,
  inkpanel,
  islehop,
  dropstack,
};

/** What a cartridge without music of its own plays. */
const waiting = tune({
  tempo: 150,
  wave: 'square',
  chords: 'C F',
  pattern: 'r...5...',
  notes: '4c.e.g.5c.4g.e.c... f.a.5c.f.c.4a.f...',
});

/** A tune is asked for by the rom id, or by the id, a slash and the name of the occasion; with ! it hurries. */
export function songOf(name: string): Tune {
  const [romId = '', occasion = ''] = name.split('/');
  const tunes = Object.hasOwn(songs, romId) ? songs[romId] : undefined;
  const song = tunes?.[occasion.replace('!', '')] ?? tunes?.[''] ?? waiting;
  return occasion.endsWith('!') ? { ...song, tempo: Math.round(song.tempo * 0.72) } : song;
}
