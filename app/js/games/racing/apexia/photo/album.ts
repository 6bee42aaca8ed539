/*
 * Shows the pictures taken as a grid of buttons, each opening a page with the picture in full and
 * a link to save it. Pictures come from the machine's folder if one can be had, and otherwise from
 * the list held by the UI. Both pages go on the same menu stack, so going back from a picture
 * returns to the album.
 */
import { make } from '#lib/make.ts';
import type { UI } from '../front/ui.ts';
import { type Shot, shotsIn, vfsDir } from './folder.ts';

/** All that was taken, the latest first. */
export async function album(ui: UI): Promise<void> {
  const { menus } = ui;
  const below = menus.top;
  const folder = await vfsDir(ui.hasMachine);
  // Finding the folder takes time; if another menu is on top by then, the album must not open over
  // it.
  if (menus.top !== below) return;
  const shots = folder ? shotsIn(folder).reverse() : ui.shots;
  const grid = make('div', 'apxa-album');
  for (const shot of shots) {
    const picture = menus.nav(make('button', 'apxa-btn', image(shot)), () => open(ui, shot));
    picture.type = 'button';
    picture.title = shot.name;
    grid.append(picture);
  }
  if (!shots.length) grid.append(make('p', '', 'Пока ни одного снимка. Рига подождёт.'));
  menus.push({
    el: menus.page(
      'Альбом',
      'apxa-wide',
      grid,
      menus.button('Назад', () => menus.pop()),
    ),
  });
}
const image = ({ name, content }: Shot) => Object.assign(make('img'), { src: content, alt: name });

function open(ui: UI, shot: Shot): void {
  const { menus } = ui;
  const take = make('a', 'apxa-btn', 'Забрать');
  Object.assign(take, { href: shot.content, download: shot.name });
  const el = menus.page(
    shot.name,
    'apxa-modal apxa-large',
    image(shot),
    make(
      'div',
      'apxa-row',
      menus.button('Назад', () => menus.pop(), 'apxa-main'),
      menus.nav(take),
    ),
  );
  menus.push({ el });
}
