/*
 * Builds the full-page menus, from the title through the choice of a character and the prologue to
 * pause, help, defeat and victory. Each exported menu returns a `Panel` whose body is a function,
 * so its buttons are decided when the body is called and not when the panel is described. A new
 * game runs from the main menu to the cards, then to the story, whose button starts play through
 * `ui.bookmark.begin`. The painted backgrounds are shared through one cache, and each page copies
 * them onto its own canvas.
 */
import type { Panel } from '#kits/games/panels.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import type { Skill, Stat } from '../rules/character.ts';
import { endings, type Outcome, prologue } from '../rules/tale.ts';
import { type Wastrel, wastrels } from '../rules/wastrels.ts';
import { say } from '../rules/words.ts';
import type { WastrelUI } from '../ui.ts';
import { lookOf } from '../view/figures/cast.ts';
import { standingPicture } from '../view/items.ts';
import { drawTitle } from '../view/lettering.ts';
import { paintVista, shineBeam, vistaHeight, vistaWidth } from '../view/vista.ts';
import { button, make } from './make.ts';
import { skillNames, statNames } from './sheet.ts';

/**
 * Keeps the painted picture together with the promise of its lettering, so a second menu neither
 * paints nor letters it again.
 */
const stills = new Map<string, { still: HTMLCanvasElement; titled: Promise<unknown> }>();

/** Several menus stand before the same picture, which takes a while to paint. */
function stillOf(isLit: boolean, walkers: number, hasTitle: boolean, redraw: () => void): HTMLCanvasElement {
  // The title is part of the key in its translated form, so another language gets a picture of its
  // own. Without a title the key ends in `false`, as in `true 2 false` for the ending with two
  // walkers.
  const key = `${isLit} ${walkers} ${hasTitle && say('2: СВЯТИЛИЩЕ ИСПЫТАНИЙ')}`;
  let known = stills.get(key);
  if (!known) {
    const still = paintVista(isLit, walkers);
    known = { still, titled: hasTitle ? drawTitle(still.getContext('2d')!) : Promise.resolve() };
    stills.set(key, known);
  }
  // The lettering is drawn on the shared picture and may be finished after a page has copied it,
  // so the page is told to copy once more. A promise already settled still calls back, which
  // merely repeats the same picture.
  if (hasTitle) void known.titled.then(redraw);
  return known.still;
}
/**
 * Empties the cache; the next menu paints its picture anew.
 */
export const forgetVistas = (): void => stills.clear();

/** The dry sea behind the menus; the beam turns if the lamp is lit. */
export function vista(
  life: Lifetime,
  isActive: () => boolean,
  { isLit = false, walkers = 1, hasTitle = false },
): HTMLCanvasElement {
  const canvas = make('canvas', 'wa-vista');
  canvas.width = vistaWidth;
  canvas.height = vistaHeight;
  const context = canvas.getContext('2d')!;
  // The callback names `still` before it has been assigned. That works because a promise never
  // calls back at once, and by then the assignment is done.
  const still = stillOf(isLit, walkers, hasTitle, () => context.drawImage(still, 0, 0));
  context.drawImage(still, 0, 0);
  let time = 0;
  if (isLit)
    life.frames((seconds) => {
      // Leaving before the time is added makes the beam go on from where it stood.
      if (!isActive()) return;
      // A long gap between frames counts as at most 0.1 seconds, so the beam does not leap.
      time += Math.min(seconds, 0.1);
      // The clean picture goes first to wipe the beam of the previous frame.
      context.drawImage(still, 0, 0);
      shineBeam(context, time);
    });
  return canvas;
}

/**
 * Escape leads back by default. The main menu, defeat and victory pass `nothing` instead, so there
 * the player has to pick a button.
 */
const page = (body: Panel['body'], escape: Panel['escape'] = 'back'): Panel => ({ body, escape, className: 'wa-page' });

export function mainMenu(ui: WastrelUI): Panel {
  const { bookmark, panels, saves } = ui;
  return page(
    (life) =>
      make(
        'div',
        'wa-title',
        vista(life, ui.isActive, { hasTitle: true }),
        make(
          'nav',
          'wa-list',
          ...(bookmark.isThere ? [button('Продолжить', () => bookmark.goOn())] : []),
          button('Новая игра', () => panels.open(page((own) => chooseWastrel(ui, own)))),
          ...(saves.newest ? [button('Загрузить', () => panels.load(saves, (saved) => ui.resume(saved)))] : []),
          button('Настройки', () => ui.openOptions()),
          button('Как играть', () => ui.panels.open(help(ui))),
          ...wayOut(ui),
        ),
      ),
    'nothing',
  );
}

function chooseWastrel(ui: WastrelUI, life: Lifetime): HTMLElement {
  return make(
    'div',
    'wa-title',
    vista(life, ui.isActive, {}),
    make(
      'div',
      'wa-board',
      make('h2', '', 'Кого не жалко послать?'),
      make('div', 'wa-cards', ...wastrels.map((wastrel) => card(ui, wastrel))),
      button('Назад', () => ui.panels.back(), 'wa-back'),
    ),
  );
}

function card(ui: WastrelUI, wastrel: Wastrel): HTMLElement {
  // Sorts the highest value to the front; of equal values the one listed first wins, because the
  // sort is stable. With strength 8 and agility 6 the card names strength.
  const best = Object.entries(wastrel.stats).sort(([, one], [, other]) => other - one)[0]!;
  const skill = Object.entries(wastrel.skills).sort(([, one], [, other]) => other - one)[0]!;
  const facts = `${say(statNames[best[0] as Stat][0])} ${best[1]}, ${say(skillNames[skill[0] as Skill][0]).toLowerCase()} ${skill[1]} %`;
  const tell = () => {
    // The character takes on this wastrel as soon as the card is clicked, before play starts, so
    // going back and picking another simply calls this again.
    ui.char.become(wastrel); // While the story is read, his pictures are made.
    // A function, so that each building of the page gets a fresh button.
    const begin = () => button('В путь', () => ui.bookmark.begin(() => ui.startGame(wastrel)));
    ui.panels.open(page((life) => story(ui, life, prologue, {}, begin())));
  };
  // On the card each one holds a spear, whatever weapon the character's own look has.
  const element = button(standingPicture({ ...lookOf(wastrel.id), weapon: 'spear' }), tell, 'wa-card');
  element.append(make('b', '', wastrel.name), make('span', '', wastrel.about), make('em', '', facts));
  return element;
}

/** Paragraphs over the picture that appear one after the other. */
function story(
  ui: WastrelUI,
  life: Lifetime,
  lines: readonly string[],
  scene: Parameters<typeof vista>[2],
  ...buttons: HTMLElement[]
): HTMLElement {
  const paragraphs = lines.map((line, at) => {
    const paragraph = make('p', '', line);
    // Paragraphs start 1.4 seconds apart, the third at 2.8 seconds. The buttons get no delay here.
    paragraph.style.animationDelay = `${at * 1.4}s`;
    return paragraph;
  });
  return make(
    'div',
    'wa-title wa-story',
    vista(life, ui.isActive, scene),
    make('div', 'wa-tale', ...paragraphs, make('div', 'wa-choice', ...buttons)),
  );
}

export function victory(ui: WastrelUI, outcome: Outcome): Panel {
  const { char, journey } = ui;
  // The lamp is lit in each ending; the outcome `together` puts a second walker in the picture.
  const scene = { isLit: true, walkers: outcome === 'together' ? 2 : 1 };
  return page((life) => {
    // The closing line is put together from the finished game's character and journey, so both
    // must still be in place when the page is built.
    const facts = say`${char.name}: уровень ${char.level}, шагов ${journey.steps}, скрижалей прочитано ${journey.notes.length} из 7.`;
    const back = button('В главное меню', () => ui.openMainMenu());
    return story(ui, life, [...endings[outcome], facts], scene, back);
  }, 'nothing');
}

/**
 * A host without `onExit` yields an empty list, which the menus spread into nothing, so no dead
 * button appears.
 */
function wayOut({ stage: { host } }: WastrelUI): HTMLElement[] {
  return host.onExit ? [button('Выход', () => host.onExit?.())] : [];
}

export function pauseMenu(ui: WastrelUI): Panel {
  return page(() =>
    make(
      'nav',
      'wa-list wa-plaque',
      make('h2', '', 'Пауза'),
      button('Продолжить', () => ui.togglePause()),
      button('Настройки', () => ui.openOptions()),
      button('Как играть', () => ui.panels.open(help(ui))),
      button('В главное меню', () => ui.openMainMenu()),
      ...wayOut(ui),
    ),
  );
}

const rules: readonly (readonly [key: string, text: string])[] = [
  ['Щелчок', 'идти, подойти и взяться: ящик, дверь, плакат, человек'],
  ['Правая кнопка', 'осмотр или атака'],
  ['Потянуть картинку', 'осмотреться; первый же шаг вернёт вид к вам'],
  ['Пробел', 'начать бой, закончить ход'],
  ['A', 'прицельный удар: куда бить'],
  ['I, C, P', 'рюкзак, персонаж, планшет с картой'],
  ['Esc', 'закрыть, пауза'],
];

/**
 * Opened from the main menu, the pause menu and the F1 key, so its button goes back to whatever
 * was there before instead of naming a page.
 */
export function help(ui: WastrelUI): Panel {
  return page(() =>
    make(
      'div',
      'wa-plaque wa-help',
      make('h2', '', 'Как играть'),
      make('dl', '', ...rules.flatMap(([key, text]) => [make('dt', '', key), make('dd', '', text)])),
      make(
        'p',
        '',
        'В бою шаг стоит одно очко действия, удар столько, сколько написано на оружии. Красные плиты в полу можно обойти или обезвредить. Читайте стены: они пригодятся.',
      ),
      button('Понятно', () => ui.panels.back(), 'wa-back'),
    ),
  );
}

/**
 * Going on from the bookmark or from the last door is offered only if there is one; starting again
 * and the main menu are there in any case.
 */
export function gameOver(ui: WastrelUI): Panel {
  return page(
    () =>
      make(
        'div',
        'wa-plaque wa-over',
        make('h2', '', 'Испытание не пройдено'),
        make('p', '', 'В Гавани подождут до утра, сплюнут и пошлют следующего. Твою воду уже поделили.'),
        make(
          'div',
          'wa-choice',
          ...(ui.bookmark.isThere ? [button('Чуть раньше', () => ui.bookmark.goOn())] : []),
          ...(ui.door ? [button('С последней двери', () => ui.resume(ui.door!))] : []),
          button('Ещё раз', () => ui.restart()),
          button('В главное меню', () => ui.openMainMenu()),
        ),
      ),
    'nothing',
  );
}
