import { formatClock } from '#lib/clock-text.ts';
import { make, picture } from '#shell/controls/make.ts';
import { vfs } from '#shell/files.ts';
import { magazineDisc, musicDiscs, readTrack } from '#shell/music/discs.ts';
import { findProgram } from '#shell/programs.ts';
import { t } from '#shell/texts.ts';
import { programNotes } from '../editorial.ts';
import { needDisc } from '../need-disc.ts';
import { button, heading, paragraphs } from '../parts.ts';
import type { Stage } from '../stage.ts';

const internet = ['pingle', 'relaycove', 'dialmere'];
const other = ['snapvale', 'pagelantern', 'cratewise', 'patternmill', 'benchmoor'];

/** Programs of the disc that this machine can run. */
function programs(ids: readonly string[]): Node[] {
  return ids.flatMap((id) => {
    const program = findProgram(id);
    if (!program) return [];
    return make(
      'div',
      'pm-row pm-program',
      picture(program.icon, 32),
      make('div', '', make('b', '', t(program.title)), make('p', '', programNotes[id] ?? '')),
      button('Запустить', () => program.open()),
    );
  });
}

export const armPages = {
  internet: (stage: Stage): Node =>
    make(
      'div',
      '',
      heading('Софт для сети'),
      paragraphs('Сначала дозвонитесь. Если мама говорит по телефону, это не сбой, это мама.'),
      ...programs(internet),
      button('Весь софт', () => stage.app.goToPage(stage.app.pages.softAll)),
    ),

  all: (stage: Stage): Node =>
    make(
      'div',
      '',
      heading('Весь софт'),
      paragraphs('Всё уже стоит на вашем компьютере: мы сами удивились.'),
      ...programs([...internet, ...other]),
      button('Музыка и плеер', () => stage.app.goToPage(stage.app.pages.mediaPlayer)),
    ),

  /** The disc's songs, and the barrel to hear them in. */
  player: (stage: Stage): Node => {
    const disc = musicDiscs[magazineDisc]!;
    const told = make('span', 'pm-told');
    let wanted = 0;
    const play = async (num: number, title: string) => {
      stage.endTheme();
      const player = window.appTunebarrel;
      const { artist } = disc;
      wanted = num;
      let index = player?.playlist?.findIndex((track) => track.title === title && track.artist === artist) ?? -1;
      if (index < 0) {
        told.textContent = `Дисковод ищет дорожку ${num}...`;
        const src = await readTrack(magazineDisc, num);
        if (wanted !== num) return; // Another one was pressed meanwhile.
        index = player?.addTrack?.({ title, artist, src }) ?? -1;
      }
      told.textContent = '';
      player?.open?.();
      if (index >= 0) player?.play?.(index);
    };
    const skin = () => {
      const isOn = window.appTunebarrel?.installSkin?.('snow');
      if (isOn) window.appTunebarrel?.setSkin?.('snow');
      told.textContent = isOn ? 'Плеер переоделся овцой.' : 'Плеер не нашёл, где хранить обложки.';
    };
    return make(
      'div',
      '',
      heading(disc.title),
      paragraphs(
        `${disc.artist}. Записано ночью, потому что днём на клавиатурах печатают.\nДорожки читает любой проигрыватель дисков: со второй, первая из данных и звучит как ссора двух модемов.`,
      ),
      make(
        'div',
        'pm-songs',
        ...disc.tracks
          .filter(({ isData }) => !isData)
          .map(({ num, title, durationSec }) => {
            const song = button('', () => needDisc(stage, () => play(num, title)), 'pm-film');
            song.replaceChildren(
              make('span', '', `${num}. ${title}`),
              make('span', 'pm-size', formatClock(durationSec)),
            );
            return song;
          }),
      ),
      make(
        'div',
        'pm-buttons',
        button('Открыть Tunebarrel', () => window.appTunebarrel?.open?.()),
        button('Обложка с овцой', skin),
        ...(vfs.isCdRomInserted() && findProgram('cd-player')
          ? [button('Проигрыватель дисков', () => findProgram('cd-player')?.open())]
          : []),
        told,
      ),
    );
  },
};
