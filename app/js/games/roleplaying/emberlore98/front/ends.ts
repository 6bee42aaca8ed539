/*
 * Closes a game, either with the party dead or with a told ending. Both functions build a panel
 * for ui.layer and lead back to the title. The death panel is appended over whatever stands there
 * and can also resume through ui.bookmark. An ending replaces everything in the layer, hides the
 * hud and walks its pages one press at a time, up to a last sheet with the tallies of the game.
 */
import { ENDINGS } from '../tables/texts.ts';
import type { UI } from '../ui.ts';
import { button, make } from './parts.ts';
import { painted } from './scenes.ts';
import { showCredits } from './title.ts';

export function showDeath(ui: UI): void {
  const panel = make('div', 'ember-end');
  const load = button('Загрузить последнее сохранение', () => {
    panel.remove();
    ui.bookmark.goOn();
  });
  const menu = button('Главное меню', () => {
    panel.remove();
    ui.showTitle();
  });
  panel.append(
    make(
      'section',
      '',
      make('h1', '', 'Отряд погиб'),
      make('p', '', 'Немота поглотит королевство, и ужинать будут молча. Но у этой истории может быть и другой конец.'),
      make(
        'small',
        '',
        ui.settings.difficulty === 'calm'
          ? ''
          : 'Не дают договорить? В настройках есть сложность «Ужин», её можно менять когда угодно.',
      ),
      make('nav', '', load, menu),
    ),
  );
  ui.layer.append(panel);
  ui.audio.music('sad');
  // Whoever was just striking has not chosen anything yet.
  load.disabled = true;
  menu.disabled = true;
  // The focus has to come after the enabling, since a disabled button cannot take it.
  ui.stage.life.after(700, () => {
    load.disabled = false;
    menu.disabled = false;
    load.focus({ preventScroll: true });
  });
}

export function showEnding(ui: UI, id: string): void {
  const { g } = ui;
  const ending = ENDINGS[id];
  // An unknown id leaves the screen and the music as they were.
  if (!g || !ending) return;
  ui.audio.music(id === 'soup' ? 'title' : 'sad');
  let at = 0;
  const panel = make('div', 'ember-slides is-ending');
  // Conditions are asked once, before the first page, so the length of the ending cannot change
  // while somebody reads.
  const pages = ending.pages.filter(({ if: condition }) => !condition || g.cond(condition));
  const show = () => {
    const page = pages[at];
    // Past the last page there is nothing at this index, and that means the closing sheet: with 3
    // pages kept, the third press makes it 3. If no page was kept, the sheet comes at once.
    if (!page) {
      const minutes = Math.round(g.playTime / 60);
      const back = button('Главное меню', () => ui.showTitle());
      panel.replaceChildren(
        make(
          'section',
          'is-last',
          make('h1', '', ending.name),
          make('p', '', ending.last),
          make(
            'p',
            'ember-sum',
            `За столом просидели ${minutes} мин. Повержено врагов: ${g.stats.kills ?? 0}. Сказано «Посмотрим»: ${g.stats.looked ?? 0}.`,
          ),
          back,
          button('Создатели', () => showCredits(ui)),
        ),
      );
      back.focus({ preventScroll: true });
      return;
    }
    const next = button('Дальше ▸', () => {
      at++;
      show();
    });
    panel.replaceChildren(
      make('section', '', painted(800, 450, page.img), make('p', 'is-new', g.subst(page.text)), next),
    );
    next.focus({ preventScroll: true });
    // The voice gets the same substituted text as the paragraph, so what is heard matches what is
    // read.
    ui.audio.say(g.subst(page.text), { key: 'narr', narr: true });
  };
  ui.layer.replaceChildren(panel);
  ui.hud.hide();
  show();
}
