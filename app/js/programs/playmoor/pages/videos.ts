/*
 * Plays the disc's films by painting them on a canvas, with a song running beside them. The chosen
 * film, the position in seconds and the playing flag are shared by the functions here: the frame
 * callback moves the position on, show paints it, and startSound starts the song from it. Picking
 * a film or pressing play goes through play, which keeps the button, the picture and the sound in
 * step.
 */
import { createSurface } from '#lib/canvas.ts';
import { formatClock } from '#lib/clock-text.ts';
import { make } from '#shell/controls/make.ts';
import { type DiscFilm, discFilms } from '#shell/films/disc.ts';
import { filmSize } from '#shell/films/magazine.ts';
import type { Playing } from '#shell/music/sound-card.ts';
import { button, heading, paragraphs } from '../parts.ts';
import { say } from '../say.ts';
import type { Stage } from '../stage.ts';

/** The music is longer than the films and dies away with them. */
const fadeSeconds = 1;

/** The film hall: drawn and played while one watches. */
export function videosPage(stage: Stage): Node {
  const { canvas, context } = createSurface(filmSize.width, filmSize.height);
  const caption = make('p', 'pm-caption');
  const about = make('div');
  const time = make('span', 'pm-size');
  const list = make('div', 'pm-films');
  let film: DiscFilm = discFilms[0]!;
  let at = 0;
  let isPlaying = false;
  let sound: { context: AudioContext; playing: Playing } | undefined;
  // Raised by each silence(), so a start that is still loading can tell that it has been
  // overtaken.
  let turn = 0;

  const silence = () => {
    turn++;
    sound?.playing.stop();
    void sound?.context.close();
    sound = undefined;
  };
  const startSound = async () => {
    silence();
    const mine = turn;
    const [{ playSong }, { songs }] = await Promise.all([
      import('#shell/music/sound-card.ts'),
      import('#shell/music/songs.ts'),
    ]);
    // Play makes turn 1 and remembers it; a pause during the imports makes it 2, so this start
    // gives up before any AudioContext is made.
    if (mine !== turn || !isPlaying) return;
    const audio = new AudioContext();
    const level = audio.createGain();
    level.connect(audio.destination);
    // The position is read after the imports, so the song joins where the picture has got to. For
    // a film of 30 seconds at 10, the end is 20 seconds away: the level holds until 19 and reaches
    // zero at 20. At 29.5 the fade would have begun in the past, so it starts now.
    const end = audio.currentTime + film.seconds - at;
    level.gain.setValueAtTime(1, Math.max(audio.currentTime, end - fadeSeconds)).linearRampToValueAtTime(0, end);
    sound = { context: audio, playing: playSong(level, songs[film.song], undefined, undefined, at) };
  };
  const toggle = button(say('Пуск', 'Play'), () => play(!isPlaying));
  const elsewhere = button(say('В отдельном окне', 'In a window of its own'), () => {
    // Pauses here first, so the film is not heard from two windows.
    play(false);
    window.appVideoPlayer?.open?.(film.src.split('/').pop(), film.src);
  });
  const show = () => {
    film.paint(context, at);
    // Takes the last caption already due, which needs them sorted by time. With captions at 0 and
    // 5, position 6 shows the second; before the first there is none.
    caption.textContent = film.captions.findLast(([from]) => from <= at)?.[1] ?? '';
    time.textContent = `${formatClock(at)} / ${formatClock(film.seconds)}`;
  };
  const play = (wanted: boolean) => {
    isPlaying = wanted;
    // Pressing play on a finished film starts it over.
    if (wanted && at >= film.seconds) at = 0;
    toggle.textContent = wanted ? say('Пауза', 'Pause') : say('Пуск', 'Play');
    if (wanted) {
      stage.endTheme();
      void startSound();
    } else silence();
    show();
  };
  const choose = (wanted: DiscFilm) => {
    film = wanted;
    at = 0;
    about.replaceChildren(heading(film.title), paragraphs(film.about));
    // Matches buttons to films by position, so the list has to keep the order of discFilms.
    for (const [index, each] of [...list.children].entries())
      each.classList.toggle('is-chosen', discFilms[index] === film);
  };
  list.append(
    ...discFilms.map((each) =>
      button(
        each.title,
        () => {
          // Choosing comes first, because play starts the sound from the film and position that
          // choose sets.
          choose(each);
          play(true);
        },
        'pm-film',
      ),
    ),
  );
  canvas.addEventListener('click', () => play(!isPlaying));
  stage.life.onEnd(silence);
  stage.life.frames((seconds) => {
    if (!isPlaying) return;
    at = Math.min(film.seconds, at + seconds); // Also out of sight: its sound goes on.
    // play(false) also paints, so the last frame stays on the screen.
    if (at >= film.seconds) play(false);
    else if (!stage.window.isMinimized) show();
  });
  // Nothing is played yet: the hall opens on a still picture, and sound waits for a press.
  choose(film);
  show();
  return make(
    'div',
    'pm-hall',
    make('div', 'pm-screen', canvas, caption, make('div', 'pm-buttons', toggle, time, elsewhere)),
    make('div', 'pm-beside', about, list),
  );
}
