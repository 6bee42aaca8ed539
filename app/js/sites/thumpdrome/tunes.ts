/*
 * Lists the songs, each tying an id to a song name from the shell's music, and keeps one recorded
 * track apart because it is an mp3 file.
 */
import type { SongName } from '#shell/music/songs.ts';

/**
 * `song` must be a SongName, so a misspelt one fails at compile time.
 */
export const tunes: readonly { id: string; song: SongName; title: string; note: string }[] = [
  { id: 'basson', song: 'whoLeftTheBassOn', title: 'Who Left The Bass On', note: 'Стаканы убрать заранее.' },
  { id: 'ants', song: 'antsInTheMains', title: 'Ants In The Mains', note: 'Шаги настоящие, муравьи на окладе.' },
  { id: 'neighbour', song: 'loudNeighbour', title: 'Loud Neighbour', note: 'Если постучат, это в песне. Или нет.' },
  { id: 'kettle', song: 'kettleLogic', title: 'Kettle Logic', note: 'Свистит сам. Снимать не надо.' },
];

/** Recorded from the roof of the van, with the square in it. */
export const bootleg = {
  title: 'Дот говорит по-русски',
  file: 'content/thumpdrome/dot-govorit.mp3',
  note: 'Манежка, 19:40. Слова из разговорника, страница «В столовой».',
};
