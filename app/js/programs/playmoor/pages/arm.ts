/*
 * Builds two lists of programs and the music page of the disc. The lists share one helper that
 * turns ids into rows with a start button, and the full list puts the network programs first. On
 * the music page a song button goes through needDisc, then looks for the track in the player's
 * playlist, reads it from the disc if it is not there yet, and plays it by its index. One line of
 * text beside the buttons tells how reading a track or changing the cover went.
 */
import { formatClock } from '#lib/clock-text.ts';
import { make, picture } from '#shell/controls/make.ts';
import { vfs } from '#shell/files.ts';
import { magazineDisc, musicDiscs, readTrack } from '#shell/music/discs.ts';
import { findProgram } from '#shell/programs.ts';
import { inLanguage, t } from '#shell/texts.ts';
import { programNotes } from '../editorial.ts';
import { needDisc } from '../need-disc.ts';
import { button, heading, paragraphs } from '../parts.ts';
import { say } from '../say.ts';
import type { Stage } from '../stage.ts';

const internet = ['pingle', 'relaycove', 'dialmere'];
const other = ['snapvale', 'pagelantern', 'cratewise', 'patternmill', 'benchmoor'];

/** Programs of the disc that this machine can run. */
function programs(ids: readonly string[]): Node[] {
  // An id that findProgram does not know yields an empty array, which flatMap drops, so the page
  // gets shorter instead of showing a dead row.
  return ids.flatMap((id) => {
    const program = findProgram(id);
    if (!program) return [];
    return make(
      'div',
      'pm-row pm-program',
      picture(program.icon, 32),
      make(
        'div',
        '',
        make('b', '', t(program.title)),
        make('p', '', programNotes[id] ? inLanguage(programNotes[id]) : ''),
      ),
      button(say('Запустить', 'Start'), () => program.open()),
    );
  });
}

export const armPages = {
  internet: (stage: Stage): Node =>
    make(
      'div',
      '',
      heading(say('Софт для сети', 'Software for the Net')),
      paragraphs(
        say(
          'Сначала дозвонитесь. Если мама говорит по телефону, это не сбой, это мама.',
          'Dial in first. If somebody is talking on the line, that is not an error, that is your family.',
        ),
      ),
      ...programs(internet),
      button(say('Весь софт', 'All software'), () => stage.app.goToPage(stage.app.pages.softAll)),
    ),

  all: (stage: Stage): Node =>
    make(
      'div',
      '',
      heading(say('Весь софт', 'All software')),
      paragraphs(
        say(
          'Всё уже стоит на вашем компьютере: мы сами удивились.',
          'All of it is on your computer already. We were surprised, too.',
        ),
      ),
      ...programs([...internet, ...other]),
      button(say('Музыка и плеер', 'Music and player'), () => stage.app.goToPage(stage.app.pages.mediaPlayer)),
    ),

  /** The disc's songs, and the barrel to hear them in. */
  player: (stage: Stage): Node => {
    // The page cannot be built unless musicDiscs has an entry under magazineDisc.
    const disc = musicDiscs[magazineDisc]!;
    const told = make('span', 'pm-told');
    // Number of the song pressed last, shared by all calls of play that may be waiting for the
    // disc at once.
    let wanted = 0;
    const play = async (num: number, title: string) => {
      // The theme of the pages would otherwise sound over the song.
      stage.endTheme();
      const player = window.appTunebarrel;
      const artist = inLanguage(disc.artist);
      // Set before the playlist is searched, so that a song found there at once also cancels an
      // older one that is still being read.
      wanted = num;
      // Title and artist together identify a track, and the same pair is handed to addTrack below.
      // A second press therefore finds the entry and skips the disc. Without a player or a
      // playlist the result is -1, as for an unknown track.
      let index = player?.playlist?.findIndex((track) => track.title === title && track.artist === artist) ?? -1;
      if (index < 0) {
        told.textContent = say(`Дисковод ищет дорожку ${num}...`, `The drive is looking for track ${num}...`);
        const src = await readTrack(magazineDisc, num);
        // Press 3 and then 5 while 3 is still being read: wanted is 5 by now, so the call for 3
        // stops here and leaves the message about 5 alone.
        if (wanted !== num) return; // Another one was pressed meanwhile.
        // Still -1 when nothing could be added; the player then opens but is not told to play.
        index = player?.addTrack?.({ title, artist, src }) ?? -1;
      }
      told.textContent = '';
      player?.open?.();
      if (index >= 0) player?.play?.(index);
    };
    const skin = () => {
      // The cover has to be installed before it can be set; a falsy answer, also when there is no
      // player, leads to the refusal text.
      const isOn = window.appTunebarrel?.installSkin?.('snow');
      if (isOn) window.appTunebarrel?.setSkin?.('snow');
      told.textContent = isOn
        ? say('Плеер переоделся овцой.', 'The player has dressed up as a sheep.')
        : say('Плеер не нашёл, где хранить обложки.', 'The player found no place for its covers.');
    };
    return make(
      'div',
      '',
      heading(inLanguage(disc.title)),
      paragraphs(
        `${inLanguage(disc.artist)}. ${say(
          'Записано ночью, потому что днём на клавиатурах печатают.\nДорожки читает любой проигрыватель дисков: со второй, первая из данных и звучит как ссора двух модемов.',
          'Recorded by night, since by day people type on the keyboards.\nAny CD player reads the tracks, from the second on: the first is data and sounds like two modems quarrelling.',
        )}`,
      ),
      make(
        'div',
        'pm-songs',
        ...disc.tracks
          .filter(({ isData }) => !isData)
          .map(({ num, title, durationSec }) => {
            // Resolved once, so the caption on the button and the title looked up in the playlist
            // are the same string.
            const name = inLanguage(title);
            // Starts with an empty caption because two spans, name and length, take its place
            // below.
            const song = button('', () => needDisc(stage, () => play(num, name)), 'pm-film');
            song.replaceChildren(
              make('span', '', `${num}. ${name}`),
              make('span', 'pm-size', formatClock(durationSec)),
            );
            return song;
          }),
      ),
      make(
        'div',
        'pm-buttons',
        button(say('Открыть Tunebarrel', 'Open Tunebarrel'), () => window.appTunebarrel?.open?.()),
        button(say('Обложка с овцой', 'Sheep cover'), skin),
        ...(vfs.isCdRomInserted() && findProgram('cd-player')
          ? [button(say('Проигрыватель дисков', 'CD Player'), () => findProgram('cd-player')?.open())]
          : []),
        told,
      ),
    );
  },
};
