/*
 * Builds the page of one game: facts, screenshots, a verdict and one main button. The road from
 * storeRoad is a key that picks both the caption and the action of that button, so the two cannot
 * disagree. While the page is shown, a check each second compares the road with the one it was
 * built for, and on a difference stage.show() builds the page anew.
 */
import { storeRoad } from '#kits/sites/store-button.ts';
import { developerOf } from '#shell/catalogue/developer.ts';
import { gameManager } from '#shell/catalogue.ts';
import { make, picture } from '#shell/controls/make.ts';
import { inLanguage } from '#shell/texts.ts';
import { verdicts } from '../editorial.ts';
import { needDisc } from '../need-disc.ts';
import { button, heading, paragraphs } from '../parts.ts';
import type { DiscGame } from '../playmoor.ts';
import { say } from '../say.ts';
import type { Stage } from '../stage.ts';

/**
 * A function, not a constant, so that the captions are asked for in the language of the moment.
 */
const labels = () => ({
  launch: say('Играть', 'Play'),
  cd: say('Установить с диска', 'Install from the disc'),
  store: say('В магазин Gantry', 'To the Gantry store'),
});

/** One game: what it is, how it looks, and the way to it. */
export function gamePage(stage: Stage, { id, title, entry, page }: DiscGame): Node {
  const road = storeRoad(id) ?? 'store';
  const take = {
    launch: () => entry.launch?.(),
    // Setup begins only after needDisc has seen to the disc.
    cd: () => needDisc(stage, () => gameManager.openSetupWizard(id)),
    store: () => gameManager.showInGantry(id),
  };
  // 2560 KB gives "2.5", and the Russian line turns the point into a comma. A missing size would
  // give "0.0", but its fact is dropped below.
  const megabytes = ((entry.sizeKB ?? 0) / 1024).toFixed(1);
  const facts = [
    entry.developer && say(`Сделали: ${developerOf(entry, 'ru')}`, `Made by: ${developerOf(entry, 'en')}`),
    entry.genre && say(`Жанр: ${entry.genre[0]}`, `Genre: ${entry.genre[1]}`),
    entry.sizeKB && say(`На диске C: займёт ${megabytes.replace('.', ',')} МБ`, `Takes ${megabytes} MB on drive C:`),
    entry.maps && say(`Карт: ${entry.maps.length}`, `Maps: ${entry.maps.length}`),
  ].filter((fact): fact is string => Boolean(fact));
  const shots = (entry.shots ?? []).map((captions, index) => {
    const caption = inLanguage(captions);
    const shot = make('img');
    shot.alt = caption;
    const frame = make('figure', 'pm-shot', shot, make('figcaption', '', caption));
    shot.addEventListener('error', () => frame.remove()); // Nobody has photographed it yet.
    // Files count from 1 while captions count from 0: the first caption of a game "demo" belongs
    // to demo-1.jpg.
    shot.src = `content/gantry/${id}-${index + 1}.jpg`;
    return frame;
  });
  const go = button(labels()[road], take[road], 'pm-button pm-main-button');
  // The installation may end while one still reads.
  stage.life.every(1000, () => {
    if (storeRoad(id) !== road) stage.show();
  });
  return make(
    'div',
    'pm-game-page',
    make('div', 'pm-game-head', picture(entry.icon, 32), heading(title), go),
    paragraphs(
      entry.about
        ? inLanguage(entry.about)
        : say('Об этой игре мы знаем только то, что она есть.', 'All we know about this game is that it exists.'),
    ),
    make('div', 'pm-shots', ...shots),
    make('ul', '', ...facts.map((fact) => make('li', '', fact))),
    make('p', 'pm-verdict', inLanguage(verdicts[page % verdicts.length]!)),
    button(say('Ко всем играм', 'To all games'), () => stage.app.goToPage(3)),
  );
}
