/*
 * Leads the player through the epilogue, one page at a time. Each press of the button moves the
 * camera to circle the next page's site and rebuilds the text. After the last page the flag is
 * dropped, the panel closes and play goes on.
 */
import { siteOf } from '../land/sites.ts';
import { esc } from '../rules/core.ts';
import { epilogue } from '../story/epilogue.ts';
import type { UI } from '../ui.ts';
import type { OpenPage } from './pages.ts';

/** What became of everybody, told from above, place after place; then one walks on. */
export function openEnding(ui: UI): void {
  const game = ui.game!;
  const pages = epilogue(game);
  if (!game.cell.exterior) game.enterCell('ext');
  // Told in the evening of the same day.
  const evening = Math.floor(game.time / 1440) * 1440 + 18.6 * 60;
  // Once 18:36 has come, the next day's is taken, so the clock never runs back: 20:00 becomes
  // 18:36 tomorrow.
  game.time = evening > game.time ? evening : evening + 1440;
  const el = ui.pages.make('zp-talk zp-ending');
  el.classList.add('is-talk');
  let at = -1;
  const panel: OpenPage = {
    el,
    modal: true,
    onClose() {
      ui.eyes.goRound(undefined);
      ui.eyes.lookAhead(); // And not at the machine's buttons.
      ui.audio.music();
    },
  };
  const box = el.firstElementChild!;
  const next = () => {
    at++;
    const page = pages[at];
    if (!page) {
      delete game.flags.isEnding;
      ui.pages.close(panel);
      game.msg('План выполнен. Город остался. Гуляйте.', 'level');
      return;
    }
    const { x, z, name } = siteOf(page.site);
    ui.eyes.goRound({ x, z, t: at * 1.7 });
    const isLast = at === pages.length - 1;
    box.innerHTML = `<h3>${esc(name)}</h3><p>${esc(page.text)}</p><div class="zp-answers"><button type="button" class="zp-btn">${isLast ? 'Отнесу' : 'Дальше'}</button></div>`;
    const button = box.querySelector('button')!;
    // Setting innerHTML has thrown the old button away, so each new one needs its own listener.
    button.addEventListener('click', next);
    button.focus({ preventScroll: true });
  };
  ui.hud.clear();
  ui.pages.open(panel);
  next();
  ui.audio.music('kolybel');
}
