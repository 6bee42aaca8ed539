/*
 * Puts the game's moments on the page: loading screens, notices, talk, slides, death, endings and
 * bursts of particles. The functions here keep nothing between calls; open panels, timers, the
 * camera and cached portraits live on the `ui` handed to them, and they mostly call one another
 * through its methods of the same names. News comes from the game as queued events, which
 * `handleEvents` drains through the `hear` table. A key or a click goes the other way: it changes
 * the game first, then the events are drained, and only then is the page brought up to date. A
 * panel's field on `ui` must be nulled when the panel closes, since other functions test it to
 * learn what is open.
 */
import type { Game } from '../rules/game.ts';
import type { Creature } from '../rules/types.ts';
import { AREAS } from '../story/index.ts';
import { AB } from '../tables/abilities.ts';
import { ENDINGS, TIPS } from '../tables/texts.ts';
import { THEMES } from '../tables/themes.ts';
import type { UI } from '../ui.ts';
import { elementColours } from '../view/renderer.ts';
import { ICONS } from './icons.ts';
import { button, isTiny, make, picture } from './parts.ts';
import { paintScene } from './scenes.ts';

const painted = (width: number, height: number, id: string) => {
  const canvas = Object.assign(make('canvas', 'ember-scene'), { width, height });
  paintScene(canvas.getContext('2d')!, width, height, id);
  return canvas;
};

// ── Between areas ──

export function showLoading(ui: UI, areaId: string): void {
  // A second journey may begin before the first screen is gone, so the old one is taken away
  // rather than stacked.
  ui.loadingEl?.remove();
  const area = AREAS[areaId];
  // An unknown area, or one whose theme is not a plain name, counts as `castle_day`. The area's
  // own art wins over the theme; without it the picture is `loading_out` for an outdoor theme and
  // `loading_in` for the others.
  const theme = typeof area?.theme === 'string' ? area.theme : 'castle_day';
  const scene = area?.art ?? `loading_${THEMES[theme]?.outdoor ? 'out' : 'in'}`;
  const tips = TIPS.length > 0 ? TIPS : ['Пробел ставит игру на паузу.'];
  // The line above guarantees at least one tip, and `Math.random()` stays below 1, so the index
  // cannot run past the end: with 5 tips it is 0 to 4.
  const tip = tips[Math.floor(Math.random() * tips.length)]!;
  ui.loadingEl = make(
    'div',
    'ember-loading',
    make(
      'section',
      '',
      painted(640, 400, scene),
      make('h2', '', area?.name ?? ''),
      make('p', '', tip),
      make('div', 'ember-progress', make('i')),
    ),
  );
  ui.layer.append(ui.loadingEl);
  // Nothing is loaded here. The request is only left in these two fields, and `finishLoading`
  // takes the area from the game itself.
  ui.pendingLoad = 3;
  ui.pendingArea = areaId;
}

export function finishLoading(ui: UI): void {
  const { g, R } = ui;
  if (!g) return;
  // The move is completed before anything below reads the game, because the serial, leader, music
  // and area name are all taken from it afterwards.
  if (g.pendingGoto) {
    g.finishGoto();
    ui.bookmark.step(Infinity); // Whoever falls here begins at the door, not at the last chapter.
  }
  // Events are heard before the camera and the focus are settled: one of them may open a talk or
  // slides, and the checks on `dlgEl` and `slidesEl` at the end depend on that.
  ui.handleEvents();
  if (R && g.L) {
    R.runWork(500); // Nothing is painted in the middle of a fight.
    R.setArea(g);
    ui.marks = [];
  }
  ui.renderSerial = g.areaSerial;
  ui.buildMinimap();
  const { leader } = g;
  if (leader) {
    Object.assign(ui.cam, { tx: leader.x, ty: leader.y + 1, tz: leader.z });
    // Outside a talk the camera turns the way the leader faces. During one the yaw is left alone
    // and the leader's facing is put into `before` instead; otherwise `before` is cleared, so that
    // no old value lingers.
    if (g.mode !== 'dialog') ui.cam.yaw = leader.face;
    ui.cam.before = g.mode === 'dialog' ? leader.face : undefined;
  }
  // The timer must hold this very element. The field is emptied at once, so a new loading screen
  // put up within the 400 ms is not removed by the old one's timer.
  const { loadingEl } = ui;
  ui.loadingEl = null;
  loadingEl?.classList.add('is-done');
  ui.stage.life.after(400, () => loadingEl?.remove());
  ui.audio.music(g.combat ? 'fight' : g.music);
  ui.toast(AREAS[g.areaId]?.name ?? '', 'area');
  // An open talk has already given the focus to its first button, and taking it back to the box
  // would lose that.
  if (!ui.dlgEl && !ui.slidesEl) ui.box.focus({ preventScroll: true });
}

// ── Notices ──

export function toast(ui: UI, text: string, kind = 'plain'): void {
  const { toastBox } = ui;
  if (!toastBox || !text) return;
  const notice = make('p', `is-${kind}`, text);
  toastBox.append(notice);
  const isArea = kind === 'area';
  // The notice gets its leaving class 800 ms before it is removed, both for areas (2600, then
  // 3400) and for the rest (3200, then 4000).
  ui.stage.life.after(isArea ? 2600 : 3200, () => notice.classList.add('is-leaving'));
  ui.stage.life.after(isArea ? 3400 : 4000, () => notice.remove());
  // At most six notices stand at once, and the oldest goes first. Its timers still run later, but
  // removing a detached element does nothing.
  while (toastBox.childElementCount > 6) toastBox.firstElementChild!.remove();
}
export function fade(ui: UI, to: number, seconds: number): void {
  // The transition is set before the opacity, so that the change below takes the given number of
  // seconds.
  ui.veil.style.transition = `opacity ${seconds}s`;
  ui.veil.style.opacity = String(to);
}

export function portraitFor(ui: UI, c: Creature): string {
  // The key is made of what changes the picture: look, headgear and `mouse`. Creatures alike in
  // all three share one portrait, and a new helmet leads to a new one.
  const key = JSON.stringify([c.look, c.equip.head ?? null, c.mouse]);
  const known = ui.portraits[key];
  if (known) return known;
  let made = '';
  if (ui.PR) {
    try {
      const isMan = !c.look.kind || c.look.kind === 'humanoid';
      // Humanoids, and creatures with no kind given, get `head` set. Others get it too unless they
      // are spiders or tiny.
      ui.PR.renderPreview(c, { head: isMan || (c.look.kind !== 'spider' && !isTiny(c)), bg: [0.08, 0.07, 0.06] });
      made = ui.pcv.toDataURL();
    } catch {
      made = '';
    }
  }
  // An empty string stands for both a missing renderer and a failed preview, and either way the
  // flat drawing takes its place. The result is cached whichever way it was made.
  made ||= ICONS.portrait2d(c.look, 64);
  ui.portraits[key] = made;
  return made;
}

// ── Talk ──

/** Who says the line that is shown; the leader's own questions show the one who is asked. */
export function speaking(ui: UI): Creature | null {
  const { g } = ui;
  const node = g?.curNode();
  if (!g?.dialog || !node) return null;
  const line = g.linesOf(node)[g.dialog.line];
  const found = line ? g.speakerOf(line.who).creature : null;
  // The last speaker counts only while still among the present creatures; one left behind
  // elsewhere is not shown.
  const last = ui.lastSpeaker && g.ents.includes(ui.lastSpeaker) ? ui.lastSpeaker : null;
  return found ?? g.dialog.speaker ?? (g.dialog.thing ? null : last);
}

export function showDialog(ui: UI): void {
  // Starts the short deaf spell that `answer` measures, so it must be set each time a talk opens.
  ui.talkSince = ui.time;
  ui.dlgEl?.remove();
  ui.hud.classList.add('is-talking');
  ui.dlgEl = make('div', 'ember-talk', make('div', 'ember-letterbox'), make('section', 'ember-talkbox'));
  ui.layer.append(ui.dlgEl);
  ui.renderDialog();
}
export function hideDialog(ui: UI): void {
  ui.dlgEl?.remove();
  ui.dlgEl = null;
  ui.hud.classList.remove('is-talking');
  ui.audio.hush();
  // The focus goes back to the box only on the game screen, so that another screen keeps its own.
  if (ui.screen === 'game') ui.box.focus({ preventScroll: true });
}

export function renderDialog(ui: UI): void {
  const { g, dlgEl } = ui;
  const node = g?.curNode();
  if (!g?.dialog || !dlgEl || !node) return;
  const box = dlgEl.querySelector('section')!;
  const line = g.linesOf(node)[g.dialog.line];
  const { name, creature } = g.speakerOf(line?.who ?? 'self');
  // When there is no current line, the words already on the page are kept. They have to be read
  // here, before `replaceChildren` below throws the old paragraph away.
  const text = line ? g.subst(line.text) : (box.querySelector('p')?.textContent ?? '');
  const isTale = line?.who === 'narr';
  // Replies are withheld until the last line of the node is shown; until then there is a single
  // button to go on.
  const replies = g.moreLines() ? [] : g.replies();
  const answers =
    replies.length > 0
      ? replies.map((reply, at) => {
          // Labels count from 1 but `answer` counts from 0: the button marked "3." sends 2.
          const answer = button('', () => ui.answer(at));
          const told = reply.check ? ` [${ui.checkName(reply.check.kind)} ${reply.check.dc}]` : '';
          answer.append(
            make('b', '', `${at + 1}.`),
            make('span', '', ` ${g.subst(reply.label)}`),
            make('small', '', told),
          );
          // A reply chosen before is only marked, and can be chosen again.
          if (g.chosen[reply.key]) answer.classList.add('is-known');
          return answer;
        })
      : [button(g.moreLines() || node.cont ? 'Дальше ▸' : 'Конец разговора ▸', () => ui.answer(0), 'ember-on')];
  const face = creature ? picture(ui.portraitFor(creature), 92, 'ember-face') : make('span', 'ember-face');
  box.replaceChildren(
    face,
    make('div', 'ember-words', make('h3', '', isTale ? '' : name), make('p', isTale ? 'is-tale' : '', text)),
    make('nav', '', ...answers),
  );
  // There is at least one button, since an empty list of replies is replaced by the single one for
  // going on or ending.
  const first = answers[0]!;
  first.focus({ preventScroll: true });
}

/** Seconds in which a talk that began by itself hears nobody: he was still walking or striking. */
const startled = 0.35;
export function answer(ui: UI, at: number): void {
  const { g } = ui;
  // A talk opened at 10.0 ignores a press at 10.2 and takes one at 10.4.
  if (!g?.dialog || ui.time - ui.talkSince < startled) return;
  // Kept for comparison: advancing or choosing may end this talk or begin another, and those are
  // drawn or hidden through events. Only when the same talk goes on is it redrawn here.
  const before = g.dialog;
  // With lines still to come, or no replies at all, `at` is ignored and the talk simply moves on.
  if (g.moreLines() || g.replies().length === 0) g.advance();
  else g.choose(at);
  ui.handleEvents();
  if (g.dialog && g.dialog === before) ui.renderDialog();
}

/**
 * Answers whether the key was used up. Keys without a meaning of their own in a talk are passed to
 * `moveLit`, whose answer is returned.
 */
export function pressedInTalk(ui: UI, code: string, event?: Event): boolean {
  const digit = /^(?:Digit|Numpad)([1-9])$/.exec(code)?.[1];
  if (code === 'Escape') ui.showGameMenu();
  else if (digit) {
    // With no replies the limit is still 1, so "1" presses the lone closing button. A digit beyond
    // the replies, or one pressed while lines remain, does nothing but is still used up.
    if (ui.g && !ui.g.moreLines() && Number(digit) <= Math.max(1, ui.g.replies().length)) ui.answer(Number(digit) - 1);
  } else if (code === 'Space' || ui.input.keys.use.includes(code))
    ui.dlgEl?.querySelector<HTMLElement>('button:focus, nav button')?.click();
  else return ui.moveLit(code, event);
  event?.preventDefault();
  return true;
}

/** Arrows light the next button of what lies uppermost, and Enter presses it. */
export function moveLit(ui: UI, code: string, event?: Event): boolean {
  // Elements that are not laid out have no `offsetParent`, so buttons in hidden panels are left
  // out. The order is that of the document.
  const buttons = [...ui.layer.querySelectorAll<HTMLElement>('button:not(:disabled), input')].filter(
    (one) => one.offsetParent !== null,
  );
  const lit = document.activeElement as HTMLElement;
  const at = buttons.indexOf(lit);
  const by = /Up$|Left$/.test(code) ? -1 : /Down$|Right$|Tab/.test(code) ? 1 : 0;
  // In a text field the side arrows and ordinary characters belong to the field, so the key is
  // given back untouched.
  if (lit instanceof HTMLInputElement && !/Up$|Down$|Tab|Enter/.test(code)) return false;
  // The step wraps round: of 4 buttons, going back from 0 gives (0 - 1 + 4) % 4 = 3. With nothing
  // lit, forward starts at the first and back at the last.
  if (by !== 0)
    buttons[at < 0 ? (by > 0 ? 0 : buttons.length - 1) : (at + by + buttons.length) % buttons.length]?.focus();
  else if (/^(Enter|NumpadEnter|Space|Pad0)$/.test(code)) (at >= 0 ? lit : buttons[0])?.click();
  else return false;
  event?.preventDefault();
  return true;
}

// ── Slides, endings, the fallen ──

export function showSlides(ui: UI): void {
  const { g } = ui;
  if (!g?.slides) return;
  ui.slidesEl?.remove();
  ui.slidesEl = make(
    'div',
    'ember-slides',
    make('section', '', make('canvas'), make('p'), make('small', '', 'Щелчок или пробел — дальше')),
  );
  // The listener sits on the outer panel, which outlives the canvas and paragraph that
  // `renderSlide` replaces, so one is enough for the whole show.
  ui.slidesEl.addEventListener('click', () => ui.nextSlide());
  ui.layer.append(ui.slidesEl);
  ui.renderSlide();
}
/**
 * Draws the current slide, or closes the panel when the game has no slide at that index, which is
 * how a show ends.
 */
export function renderSlide(ui: UI): void {
  const { g, slidesEl } = ui;
  if (!slidesEl) return;
  const slide = g?.slides?.list[g.slides.i];
  if (!g || !slide) {
    slidesEl.remove();
    // Must be nulled, because the `slides` report opens a new panel only when this is empty.
    ui.slidesEl = null;
    ui.audio.hush();
    ui.box.focus({ preventScroll: true });
    return;
  }
  const canvas = slidesEl.querySelector('canvas')!;
  canvas.replaceWith(painted(800, 450, slide.img));
  const words = make('p', 'is-new', g.subst(slide.text));
  slidesEl.querySelector('p')!.replaceWith(words);
  ui.audio.say(words.textContent, { key: 'narr', narr: true });
}
/**
 * Does not draw by itself: `renderSlide` is reached through a `slides` report when the events are
 * drained.
 */
export function nextSlide(ui: UI): void {
  ui.g?.nextSlide();
  ui.audio.play('page');
  ui.handleEvents();
}

export function showDeath(ui: UI): void {
  const panel = make('div', 'ember-end');
  const load = button('Загрузить последнее сохранение', () => {
    // The panel is kept in no field of `ui`, so each button has to remove it itself.
    panel.remove();
    ui.bookmark.goOn();
  });
  const menu = button('Главное меню', () => {
    panel.remove();
    ui.showMenu();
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
  // A disabled button cannot take the focus, so it is given only after both are enabled again.
  ui.stage.life.after(700, () => {
    load.disabled = false;
    menu.disabled = false;
    load.focus({ preventScroll: true });
  });
}

export function showEnding(ui: UI, id: string): void {
  const { g } = ui;
  const ending = ENDINGS[id];
  if (!g || !ending) return;
  ui.audio.music(id === 'soup' ? 'title' : 'sad');
  let at = 0;
  const panel = make('div', 'ember-slides is-ending');
  // Conditions are weighed once, when the ending begins; the pages are then fixed.
  const pages = ending.pages.filter(({ if: condition }) => !condition || g.cond(condition));
  const show = () => {
    const page = pages[at];
    // Past the last page comes the summing up. An ending whose pages are all filtered out starts
    // right here.
    if (!page) {
      // Rounded to the nearest minute: 100 seconds are told as 2, and 20 as 0.
      const minutes = Math.round(g.playTime / 60);
      const back = button('Главное меню', () => ui.showMenu());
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
          button('Создатели', () => ui.showCredits()),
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
    ui.audio.say(g.subst(page.text), { key: 'narr', narr: true });
  };
  // Clears everything else out of the layer, talk and notices included, before the first page is
  // drawn.
  ui.layer.replaceChildren(panel);
  ui.hud.hidden = true;
  show();
}

// ── What the game reports ──

const readable = (text: string) => 1.6 + text.length * 0.055;

export function handleEvents(ui: UI): void {
  const { g } = ui;
  if (!g) return;
  // Handlers may cause further events, so the queue is looked at again after each batch.
  // `splice(0)` empties it before the first handler runs, so a nested call finds only newer events
  // and none is heard twice. Once `ui.g` is another game, no further batch is taken from the old
  // one. A type missing from `hear` is passed over.
  while (g.events.length > 0 && ui.g === g)
    for (const event of g.events.splice(0)) hear[event.type]?.(ui, g, event as unknown as Heard);
}

const log = (ui: UI, text: string, kind = 'plain') => {
  ui.logLines.push({ text, kind, t: ui.time });
  // Lines are added one at a time, so dropping one is enough to keep the log at 60.
  if (ui.logLines.length > 60) ui.logLines.shift();
  ui.hudKey = '';
};

/** Everybody has a voice of his own; the dog barks. */
function speakAloud(ui: UI, text: string, c: Creature | null | undefined): void {
  if (c?.look.kind === 'dog') {
    // Whatever voice is still speaking is cut off before the bark.
    ui.audio.hush();
    ui.audio.play('bark');
  } else ui.audio.say(text, c ? { key: c.key, sex: c.sex, race: c.race } : { key: 'narr', narr: true });
}

/** What reports may hold; each has some of it. */
interface Heard {
  type: string;
  text: string;
  kind: string;
  id: string;
  uid: number;
  col: string;
  t: number;
  on: boolean;
  open: boolean;
  who: string;
  name: string;
  isWaiting: boolean;
  n: number;
  lvl: number;
  out: number;
  ok: boolean;
  done: boolean;
  failed: boolean;
  isNew: boolean;
  fx: string;
  x: number;
  z: number;
  r: number;
  el: string;
  ab: string;
}
type Hear = (ui: UI, g: Game, event: Heard) => void;
const hear: Readonly<Record<string, Hear>> = {
  toast: (ui, _, { text, kind }) => ui.toast(text, kind),
  log: (ui, _, { text, kind }) => log(ui, text, kind),
  sound: (ui, _, { id }) => ui.audio.play(id),
  float: (ui, _, { uid, text, col }) => {
    // Speech is told from numbers and the like by its opening quotation mark, and stays for as
    // long as it takes to read: 40 characters give 1.6 + 40 × 0.055 = 3.8 seconds, against 1.2 for
    // the rest.
    const isSaying = text.startsWith('«');
    ui.floats.push({ uid, text, col, t: 0, life: isSaying ? readable(text) : 1.2, isSaying });
  },
  saying: (ui, g, { uid, text, t }) => {
    // Only one saying floats at a time, whoever speaks; other floating texts are left alone.
    ui.floats = ui.floats.filter((one) => !one.isSaying);
    ui.floats.push({ uid, text, col: '#fff', t: 0, life: t, isSaying: true });
    const c = g.creature(uid);
    // In a fight the words are shown but not voiced.
    if (c && !g.combat) speakAloud(ui, text, c);
  },
  dialog: (ui, g, { open }) => {
    // The report may be older than the state of the game, so both are asked: an opening is ignored
    // if the talk is already over, and a closing if another has begun.
    if (open && g.dialog) ui.showDialog();
    else if (!g.dialog) ui.hideDialog();
  },
  dialogline: (ui) => ui.renderDialog(),
  speak: (ui, g, { who, text }) => {
    const { creature } = g.speakerOf(who);
    // A line without a creature, such as the narrator's, leaves the last speaker as he was;
    // `speaking` falls back on him.
    ui.lastSpeaker = creature ?? ui.lastSpeaker ?? null;
    speakAloud(ui, text, creature);
    if (ui.dlgEl) ui.renderDialog();
  },
  slides: (ui, g) => {
    if (g.slides && !ui.slidesEl) ui.showSlides();
    else ui.renderSlide();
  },
  loot: (ui) => ui.renderLoot(),
  shop: (ui) => ui.openPanel('shop'),
  worldmap: (ui) => ui.showWorldMap(),
  fade: (ui, _, { out, t }) => ui.fade(out, t),
  achieve: (ui, _, { id }) => ui.achieve(id),
  combat: (ui, g, { on }) => {
    ui.audio.music(on ? 'fight' : g.music);
    ui.hudKey = '';
    if (on) {
      ui.hud.classList.add('is-fight');
      if (ui.settings.hints && !g.flags.has_paused)
        ui.toast('Пробел останавливает время. Приказы можно раздать спокойно.', 'hint');
    } else ui.hud.classList.remove('is-fight');
  },
  pause: (ui) => {
    ui.hudKey = '';
  },
  quest: (ui, _, { name, done, failed, isNew }) => {
    // Failure outranks completion, and completion outranks newness; with none of the three it is
    // an ordinary journal update.
    const word = failed
      ? 'Задание провалено'
      : done
        ? 'Задание выполнено'
        : isNew
          ? 'Новое задание'
          : 'Журнал обновлён';
    ui.toast(`${word}: ${name}`, done ? 'gold' : 'plain');
    log(ui, `${word}: ${name}`, done ? 'good' : 'plain');
  },
  item: (ui, _, { name, n }) => log(ui, `Получено: ${name}${n > 1 ? ` × ${n}` : ''}`, 'good'),
  // A loss comes as a negative number and is told without its sign: -30 reads as 30 given away.
  gold: (ui, _, { n }) => log(ui, n > 0 ? `Получено монет: ${n}` : `Отдано монет: ${-n}`),
  xp: (ui, _, { n }) => log(ui, `Опыт: ${n}`),
  levelup: (ui, g, { name, lvl, uid }) => {
    const gifts = g.pc.autoLevel ? 'Подарки разобраны сами.' : 'Откройте «Героя», там подарки.';
    ui.toast(uid === g.pc.uid ? `Новый уровень: ${lvl}! ${gifts}` : `${name}: уровень ${lvl}`, 'gold');
    ui.audio.play('level');
    const c = g.creature(uid);
    if (c) ui.R?.burst(c.x, c.y + 0.3, c.z, 26, { speed: 1.1, up: 1.6, life: 1.3, size: 0.14, col: [1, 0.85, 0.4] });
  },
  party: (ui) => {
    ui.hudKey = '';
  },
  // Four sit at the table; who comes fifth keeps the fire until somebody changes places.
  join: (ui, _, { name, isWaiting }) =>
    ui.toast(
      isWaiting ? `${name}: у вашего костра. Поменяться местами можно в «Отряде» (O)` : `В отряде: ${name}`,
      'gold',
    ),
  approval: (ui, _, { name, n }) => {
    // Only gains are announced; a loss of approval passes in silence.
    if (n > 0) ui.toast(`${name}: одобрение +${n}`, 'plain');
  },
  check: (ui, _, { ok }) =>
    ui.toast(ok ? 'Получилось' : 'Не получилось. Сделайте вид, что так и задумано.', ok ? 'gold' : 'warn'),
  dead: (ui) => ui.showDeath(),
  ending: (ui, _, { id }) => ui.showEnding(id),
  fx: (ui, g, event) => showEffect(ui, g, event),
};

function showEffect(ui: UI, g: Game, { fx, uid, x, z, r, el, ab }: Heard): void {
  const { R } = ui;
  if (!R || !g.L) return;
  // `Heard` types every field as present, though a report carries only some. An effect on a place
  // may have no `uid`, hence the test; the effects tied to a creature are skipped when it is not
  // found.
  const c = uid === undefined ? undefined : g.creature(uid);
  if (fx === 'heal' && c)
    R.burst(c.x, c.y + 0.5, c.z, 14, { speed: 0.7, up: 1.6, life: 1, size: 0.12, col: [0.5, 1, 0.5] });
  else if (fx === 'hit' && c)
    R.burst(c.x, c.y + 1.1, c.z, 7, {
      speed: 1.8,
      life: 0.35,
      size: 0.09,
      col: elementColours[el] ?? [1, 0.9, 0.7],
      grav: 4,
    });
  else if (fx === 'death' && c)
    R.burst(c.x, c.y + 0.6, c.z, 12, {
      speed: 0.8,
      up: 0.9,
      life: 1.2,
      size: 0.4,
      grow: 0.3,
      col: [0.4, 0.36, 0.34],
      tex: 'smoke',
      add: false,
    });
  else if (fx === 'puff' && c)
    R.burst(c.x, c.y + 0.6, c.z, 18, {
      speed: 1,
      up: 0.7,
      life: 0.9,
      size: 0.45,
      grow: 0.4,
      col: [0.8, 0.8, 0.9],
      tex: 'smoke',
      add: false,
    });
  else if (fx === 'sustain' && c)
    R.burst(c.x, c.y + 0.2, c.z, 20, { speed: 0.9, up: 1.4, life: 0.9, size: 0.1, col: [0.6, 0.8, 1] });
  else if (fx === 'ability' && c)
    R.burst(c.x, c.y + 1.5, c.z, 10, {
      speed: 0.6,
      life: 0.6,
      size: 0.12,
      col: elementColours[AB[ab]?.fx.el ?? 'phys']!,
    });
  else if (fx === 'area') {
    // An area effect has only a flat position, so its height is taken from the ground there.
    const y = g.L.nav.heightAt(x, z);
    // Two bursts make one blast: many quick coloured sparks, then fewer, slower and longer-lived
    // puffs of dark smoke. Both speeds grow with the radius: for `r` = 2 they are 3 and 1.4.
    R.burst(x, y + 0.3, z, 46, {
      speed: r * 1.5,
      up: 0.7,
      life: 0.75,
      size: 0.3,
      grow: 0.3,
      col: elementColours[el] ?? [1, 0.9, 0.7],
    });
    R.burst(x, y + 0.5, z, 12, {
      speed: r * 0.7,
      up: 0.8,
      life: 1.4,
      size: 0.7,
      grow: 0.5,
      col: [0.3, 0.28, 0.27],
      tex: 'smoke',
      add: false,
    });
  }
}
