import { storeRoad } from '#kits/sites/store-button.ts';
import { developerOf } from '#shell/catalogue/developer.ts';
import { gameManager } from '#shell/catalogue.ts';
import { make, picture } from '#shell/controls/make.ts';
import { verdicts } from '../editorial.ts';
import { needDisc } from '../need-disc.ts';
import { button, heading, paragraphs } from '../parts.ts';
import type { DiscGame } from '../playmoor.ts';
import type { Stage } from '../stage.ts';

const labels = { launch: 'Играть', cd: 'Установить с диска', store: 'В магазин Gantry' };

/** One game: what it is, how it looks, and the way to it. */
export function gamePage(stage: Stage, { id, title, entry, page }: DiscGame): Node {
  const road = storeRoad(id) ?? 'store';
  const take = {
    launch: () => entry.launch?.(),
    cd: () => needDisc(stage, () => gameManager.openSetupWizard(id)),
    store: () => gameManager.showInGantry(id),
  };
  const facts = [
    entry.developer && `Сделали: ${developerOf(entry, 'ru')}`,
    entry.genre && `Жанр: ${entry.genre[0]}`,
    entry.sizeKB && `На диске C: займёт ${(entry.sizeKB / 1024).toFixed(1).replace('.', ',')} МБ`,
    entry.maps && `Карт: ${entry.maps.length}`,
  ].filter((fact): fact is string => Boolean(fact));
  const shots = (entry.shots ?? []).map(([caption], index) => {
    const shot = make('img');
    shot.alt = caption;
    const frame = make('figure', 'pm-shot', shot, make('figcaption', '', caption));
    shot.addEventListener('error', () => frame.remove()); // Nobody has photographed it yet.
    shot.src = `content/gantry/${id}-${index + 1}.jpg`;
    return frame;
  });
  const go = button(labels[road], take[road], 'pm-button pm-main-button');
  // The installation may end while one still reads.
  stage.life.every(1000, () => {
    if (storeRoad(id) !== road) stage.show();
  });
  return make(
    'div',
    'pm-game-page',
    make('div', 'pm-game-head', picture(entry.icon, 32), heading(title), go),
    paragraphs(entry.about?.[0] ?? 'Об этой игре мы знаем только то, что она есть.'),
    make('div', 'pm-shots', ...shots),
    make('ul', '', ...facts.map((fact) => make('li', '', fact))),
    make('p', 'pm-verdict', verdicts[page % verdicts.length]!),
    button('Ко всем играм', () => stage.app.goToPage(3)),
  );
}
