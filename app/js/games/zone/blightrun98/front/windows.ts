/*
 * Builds the windows laid over the game picture: menus, intro slides, conversations, bag, looting,
 * trade and a spawning panel. A window assembles its DOM nodes and hands them to `open`, which
 * closes the current panel before showing the next. Bag, loot and trade keep one root element and
 * a local `show` closure: a click calls a rules function that works on the game state, then
 * `handleEvents` runs, then `show` redraws from that state. What a window remembers lives in its
 * closure, except the intro's slide index and clock, which sit on the class because two methods
 * share them.
 */
import type { PanelAction } from '#kits/games/panels.ts';
import type { Line } from '#kits/games/words.ts';
import type { Lifetime } from '#lib/lifetime.ts';
import { make } from '#lib/make.ts';
import { templates } from '../minds/actors.ts';
import { dropItem, equip, isEquipped, item, lootTake, unequip, useItem } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { type Effects, IT } from '../rules/items.ts';
import type { Actor, Exit, Item, Stash, StockEntry } from '../rules/records.ts';
import { clearSpawned, spawnAnomaly, spawnHuman, spawnItems, spawnMutant } from '../rules/spawner.ts';
import { ANOMALIES, FACTIONS, MUTANTS, SKILLS } from '../rules/tables.ts';
import { buy, buyPrice, sell, sellPrice } from '../rules/trade.ts';
import { DIALOGS } from '../story/dialogs.ts';
import { rumours } from '../story/fire.ts';
import { hooks } from '../story/hooks.ts';
import { QUESTS } from '../story/quests.ts';
import { dialogIdOf, noticePlayer, talkWith, turnToEachOther } from '../story/talks.ts';
import { characters, credits, endHint, help, saying, slides, t } from './texts.ts';
import { itemTile } from './tiles.ts';
import type { UI } from './ui.ts';

/**
 * Letters per second at which intro slides are typed out: after 1.5 seconds, 60 letters are
 * showing.
 */
const typing = 40;
/** What a worn thing does, in words and signs. */
const effectNames: Readonly<Record<keyof Effects, readonly [Line, number]>> = {
  heal: [['здоровье', 'health'], 1],
  rad: [['радиация', 'radiation'], -1],
  stamina: [['выносливость', 'stamina'], 1],
  hunger: [['голод', 'hunger'], -1],
  clot: [['раны закрываются', 'wounds close'], 1],
  bullet: [['пули', 'bullets'], 1],
  bite: [['укусы', 'bites'], 1],
  shock: [['ток', 'shock'], 1],
  burn: [['жар', 'heat'], 1],
  acid: [['кислота', 'acid'], 1],
  dose: [['защита от дозы', 'shield from radiation'], 1],
  speed: [['скорость', 'speed'], 1],
};

/** Fills a panel anew; lists stay where they were scrolled to, and the keyboard where it was. */
function refill(root: HTMLElement, ...parts: readonly Node[]): void {
  // These are functions, not stored arrays, because they run both before and after the children
  // are replaced; elements found earlier are gone by then. Old and new are matched by position
  // alone, so a window must keep its lists and buttons in a steady order between redraws.
  const lists = () => [...root.querySelectorAll('.blr98-tiles')];
  const buttons = () => [...root.querySelectorAll('button')];
  const places = lists().map(({ scrollTop }) => scrollTop);
  // Gives -1 when the focus is outside this panel, and then it is left alone. If the redraw left
  // fewer buttons than this index, the optional call below does nothing.
  const at = buttons().findIndex((button) => button === document.activeElement);
  root.replaceChildren(...parts);
  for (const [list, one] of lists().entries()) one.scrollTop = places[list] ?? 0;
  if (at >= 0) buttons()[at]?.focus({ preventScroll: true });
}

/** What lies there, largest first, so that it can be taken in at a glance. */
function sorted<Thing extends { id: string }>(list: readonly Thing[]): Thing[] {
  // Place in this array is the rank. A kind that is not listed gets -1 from `indexOf` and sorts
  // ahead of the weapons, so a new kind needs an entry here.
  const order = [
    'weapon',
    'suit',
    'art',
    'ammo',
    'grenade',
    'medicine',
    'food',
    'tool',
    'pda',
    'part',
    'junk',
    'quest',
  ];
  const rank = ({ id }: Thing) => order.indexOf(IT[id]!.kind);
  // Sorts a copy, since `sort` works in place and callers pass the live bag or stock. Ties within
  // a kind are settled by id, which keeps tiles in the same places from one redraw to the next.
  return [...list].sort((a, b) => rank(a) - rank(b) || a.id.localeCompare(b.id));
}

/** All that lies over the picture: menus, bag, counter, PDA and conversations. One is open at a time. */
export class Windows {
  readonly ui: UI;
  /**
   * Index into `slides`, and below it the seconds spent on that slide. `intro` resets both,
   * `introNext` moves them, and the frame callback only adds time and reads them.
   */
  slideI = 0;
  slideT = 0;

  constructor(ui: UI) {
    this.ui = ui;
  }

  /**
   * Needs a game to be present. Windows take it once into a local `g` when they open, so their
   * closures go on working with that same game for as long as they are up.
   */
  get g(): Game {
    return this.ui.game!;
  }

  say(line: Line): string {
    return this.ui.words.say(line);
  }

  /**
   * The explicit type matters because a button defaults to submitting when it stands inside a
   * form.
   */
  button(label: string, act: () => void, className = ''): HTMLButtonElement {
    const button = make('button', className, label);
    button.type = 'button';
    button.addEventListener('click', act);
    return button;
  }

  /** Shows a panel in place of the one that is open. */
  open(
    name: string,
    panel: {
      title?: Line;
      body?: Line | ((life: Lifetime) => Node);
      actions?: readonly PanelAction[];
      escape?: 'back' | 'nothing' | (() => void);
      isRow?: boolean;
      key?: string;
    },
    classes = '',
  ): void {
    // The old panel goes first, so two are never stacked. The name passed on here is also what
    // `key` compares with `ui.win` ("exit", "dead", "dialog"), so a renamed window has to be
    // changed there too. `className` comes after the spread and therefore wins over anything in
    // `panel`.
    this.ui.panels.close();
    this.ui.cover(name);
    this.ui.audio.play('ui_open');
    this.ui.panels.open({ ...panel, className: `blr98-panel ${classes}` });
  }

  /**
   * For leaving the windows altogether: unlike the close inside `open`, this one also resumes the
   * game.
   */
  close(): void {
    this.ui.panels.close();
    this.ui.resume();
  }

  /** Keys of a panel that is open: Y leaves a place, F9 death, and digits answer. */
  key(code: string): boolean {
    // The result tells the caller whether the key belonged to the open panel. It is true for a
    // digit in a conversation even when there is no such answer, so pressing 7 with three answers
    // counts as handled and clicks nothing.
    const { win } = this.ui;
    const travels = win === 'exit' && code === 'KeyY';
    // Clicks the first button in the panel's `nav`, which relies on `exitPrompt` listing "yes"
    // before "no". Swapping those actions would turn Y into a refusal.
    if (travels) this.ui.panels.element.querySelector<HTMLElement>('nav button')?.click();
    const goesBack = win === 'dead' && this.ui.input.keys.load.includes(code);
    if (goesBack) void this.ui.quickLoad();
    // Only the digit row from 1 to 9 matches. Digit1 becomes index 0, in step with the numbers
    // that `dialog` writes before its answers.
    const digit = /^Digit([1-9])$/.exec(code);
    if (win === 'dialog' && digit)
      this.ui.panels.element.querySelectorAll<HTMLElement>('.blr98-answers button')[Number(digit[1]) - 1]?.click();
    return travels || goesBack || (win === 'dialog' && digit !== null);
  }

  // ── Menus ──

  skillMenu(): void {
    const back = () => this.ui.mainMenu();
    // Returns a handler for each skill. The number handed to the new game is the position in
    // `SKILLS`, so reordering that table changes what a number means.
    const choose = (skill: number) => () => this.ui.newGame(skill);
    this.open(
      'skill',
      {
        title: t.skill,
        body: () =>
          make('div', '', ...SKILLS.map(({ name, about }) => make('p', '', `${this.say(name)}: ${this.say(about)}`))),
        actions: [
          ...SKILLS.map(({ name }, skill) => ({ label: name, stays: true, act: choose(skill) })),
          { label: t.back, act: back },
        ],
        escape: back,
      },
      'blr98-pausemenu wide',
    );
  }

  /**
   * The caller supplies the way back, which serves both the button and Escape, so this window need
   * not know where it was opened from.
   */
  controlsMenu(back: () => void): void {
    const body = () =>
      make('ul', 'blr98-help', ...help.map((line) => make('li', '', this.ui.withKeys(this.say(line)))));
    const actions = [
      { label: t.keys, stays: true, act: () => this.ui.panels.keys() },
      { label: t.back, act: back },
    ];
    this.open('controls', { title: t.controls, body, actions, escape: back }, 'blr98-pausemenu wide');
  }

  credits(): void {
    const back = () => this.ui.mainMenu();
    const body = () => make('div', 'blr98-credits', ...credits.map((line) => make('p', '', this.say(line))));
    this.open(
      'credits',
      { title: t.credits, body, actions: [{ label: t.back, act: back }], escape: back },
      'blr98-pausemenu wide',
    );
  }

  exitPrompt(exit: Exit): void {
    const actions = [
      { label: t.yes, act: () => this.ui.travel(exit) },
      { label: t.no, act: () => this.close() },
    ];
    // A `Line` is a pair with Russian first and English second; the question mark is added to both
    // so that the panel can pick either language.
    const body = [`${exit.label[0]}?`, `${exit.label[1]}?`] as const;
    this.open(
      'exit',
      { title: t.leaveLevel, body, actions, isRow: true, escape: () => this.close() },
      'blr98-pausemenu',
    );
  }

  deathScreen(): void {
    const actions = [
      ...(this.ui.bookmark.isThere ? [{ label: t.loadLast, stays: true, act: () => this.ui.bookmark.goOn() }] : []),
      { label: t.load, stays: true, act: () => this.ui.loadMenu() },
      { label: t.mainMenu, act: () => this.ui.leaveToMenu() },
    ];
    this.open('dead', { title: t.youDied, body: t.deadHint, actions, escape: 'nothing' }, 'blr98-pausemenu blr98-bad');
  }

  endMenu(): void {
    const actions = [
      { label: t.continueFree, act: () => this.playOn() },
      { label: t.mainMenu, act: () => this.ui.leaveToMenu() },
    ];
    const { g } = this;
    // Gathers how the quests with several ends turned out. A quest whose flag is not a number has
    // no recorded end and is left out rather than counted as zero.
    const deeds = Object.entries(QUESTS).flatMap(([id, { ends }]) =>
      ends && typeof g.flags[id] === 'number' ? [Number(g.flags[id])] : [],
    );
    const swapped = deeds.filter((end) => end === 1).length;
    // With fewer than four recorded ends the result is "passes". Otherwise "swaps" needs a strict
    // majority of ends equal to 1: 3 of 5 gives 6 > 5 and passes the test, while 2 of 4 gives 4 >
    // 4, which fails, so a tie falls to "returns".
    const kind = deeds.length < 4 ? 'passes' : swapped * 2 > deeds.length ? 'swaps' : 'returns';
    // Only the last four rumours are kept; with none, the heading is dropped as well.
    const heard = rumours(g).slice(-4);
    const body = () =>
      make(
        'div',
        '',
        ...[endHint, characters[kind]].map((line) => make('p', '', this.say(line))),
        ...(heard.length
          ? [make('h3', '', this.say(saying)), ...heard.map((line) => make('p', '', this.say(line)))]
          : []),
      );
    this.open('endmenu', { title: t.theEnd, body, actions, escape: 'nothing' }, 'blr98-pausemenu wide');
  }

  private playOn(): void {
    const { g } = this;
    g.flags.ended = true;
    // The spawn point is optional, and without it the player stays put. Otherwise the ground
    // height overrides any `y` the spawn has, because it comes later in the merge, and the speeds
    // are zeroed so that earlier movement does not carry over to the new place.
    const place = g.def.spawns.from_ploughmark;
    if (place) Object.assign(g.player, place, { y: g.world.groundAt(place.x, place.z, 0.3), vx: 0, vy: 0, vz: 0 });
    this.ui.stay();
    this.close();
  }

  // ── The story before it ──

  intro(): void {
    // The fields outlive the panel, so a second intro would otherwise begin where the first one
    // stopped.
    this.slideI = 0;
    this.slideT = 0;
    const body = (life: Lifetime) => {
      const text = make('p', 'blr98-slide');
      // The text is cut afresh on each frame from the index and the clock, so half a second shows
      // 20 letters. That is why `introNext` can change slides without touching the DOM. The empty
      // fallback covers a frame drawn after the index has moved past the last slide.
      life.frames((seconds) => {
        this.slideT += seconds;
        text.textContent = this.say(slides[this.slideI] ?? '').slice(0, Math.floor(this.slideT * typing));
      });
      return text;
    };
    const actions = [
      { label: t.next, stays: true, act: () => this.introNext() },
      { label: t.skip, stays: true, act: () => this.introNext(true) },
    ];
    this.open('intro', { body, actions, isRow: true, escape: () => this.introNext(true) }, 'blr98-intro wide');
  }

  introNext(all = false): void {
    // Ignores presses that arrive once the intro is no longer the current state, so they cannot
    // start a game again.
    if (this.ui.state !== 'intro') return;
    const { length } = this.say(slides[this.slideI]!);
    // The first press on a half-typed slide only completes it; the next one moves on. For 80
    // letters the clock is set to 80 / 40 + 0.01 = 2.01 seconds, the small extra keeping rounding
    // from cutting off the last letter.
    if (!all && this.slideT * typing < length) {
      this.slideT = length / typing + 0.01;
      return;
    }
    this.slideI++;
    this.slideT = 0;
    this.ui.audio.play('ui_click');
    // Skipping takes the same path as running out of slides, whichever slide was showing.
    if (all || this.slideI >= slides.length) this.ui.startNewGame();
  }

  // ── Conversations ──

  dialog(actor: Actor): void {
    const { g, ui } = this;
    const id = dialogIdOf(actor);
    // Leaves before anything is changed or opened when the actor has no dialog.
    if (!DIALOGS[id]) return;
    noticePlayer(g, actor);
    // Read once, on opening. If the flag is set during this talk, Escape still does nothing until
    // the next one.
    const mayLeave = id !== 'barterov' || g.flags.intro_done === true;
    const talk = talkWith(g, actor, id);
    // Both boxes are made outside `body` so that `show` can go on filling them. The log grows
    // through the whole talk, while the answers are replaced at each step.
    const log = make('div', 'blr98-log');
    const answers = make('div', 'blr98-answers');
    const tell = (who: string, text: string, isMine = false) => {
      log.append(make('p', isMine ? 'mine' : '', make('b', '', `${who}: `), text));
      // Has to follow the append, since the scroll height includes the new paragraph only then.
      log.scrollTop = log.scrollHeight;
    };
    const name = g.inLanguage(actor.name);
    // Used both when the talk ends and for Escape, so a talk left for trade leads to the counter
    // either way instead of back to the game.
    const leave = () => {
      if (talk.left === 'TRADE') this.trade(actor);
      else this.close();
    };
    // One step of the talk; each answer calls it again. Events come first so that whatever the
    // last answer caused is handled even when the talk is over and the panel is about to go.
    const show = () => {
      ui.handleEvents(g);
      if (talk.isOver) {
        leave();
        return;
      }
      tell(name, talk.says);
      ui.ears.voice(actor, talk.says);
      answers.replaceChildren(
        ...talk.answers.map(({ text }, at) =>
          this.button(`${at + 1}. ${text}`, () => {
            ui.audio.play('ui_click');
            tell(this.say(['Вы', 'You']), text, true);
            talk.answer(at);
            show();
          }),
        ),
      );
      // The button that had the focus was just removed, so the keyboard is put on the first new
      // answer.
      answers.querySelector('button')?.focus();
    };
    ui.notices.answered(name);
    this.open(
      'dialog',
      {
        title: actor.name,
        body: (life) => {
          // Bound to the panel's lifetime, so the two keep turning to face each other only while
          // the window is up.
          life.frames((seconds) => turnToEachOther(g, actor, seconds));
          return make('div', '', log, answers);
        },
        escape: mayLeave ? leave : 'nothing',
      },
      'blr98-dialog wide',
    );
    // Must come after `open`. Focus needs elements that are in the document, and a talk that is
    // over at once calls `leave`, which would otherwise close or replace the wrong panel.
    show();
  }

  // ── Bag, boxes and counter ──

  private about(one: Item | undefined): HTMLElement {
    const { g } = this;
    const box = make('div', 'blr98-about');
    // With nothing chosen the box stays empty but is still returned, so the layout keeps its
    // place.
    if (!one) return box;
    const def = IT[one.id]!;
    const facts: string[] = [];
    if (def.dmg && def.kind === 'weapon')
      facts.push(`${this.say(['урон', 'damage'])} ${def.dmg}${def.pellets ? `×${def.pellets}` : ''}`);
    // Anything with a magazine must also name its loaded ammo, because the second fact looks that
    // ammo up without a check.
    if (def.mag)
      facts.push(`${this.say(['магазин', 'magazine'])} ${one.mag ?? 0}/${def.mag}`, g.inLanguage(IT[one.ammo!]!.name));
    // Condition is a fraction here: 0.734 reads as 73 %.
    if (one.cond !== undefined) facts.push(`${this.say(['состояние', 'condition'])} ${Math.round(one.cond * 100)} %`);
    for (const [key, value] of Object.entries(def.effects ?? {}) as [keyof Effects, number][]) {
      const [name, good] = effectNames[key];
      // Speed is a multiplier around 1, so 1.2 becomes 0.2 and 0.9 becomes -0.1; the other effects
      // already centre on zero. The sign from `effectNames` then turns the arrow into good or bad
      // for the wearer: radiation of -5 times -1 is 5, an arrow up.
      const amount = key === 'speed' ? value - 1 : value;
      facts.push(`${amount * good > 0 ? '▲' : '▼'} ${this.say(name)}`);
    }
    box.append(
      make('h3', '', g.inLanguage(def.name)),
      make('p', '', g.inLanguage(def.about)),
      make('small', '', facts.join(' · ')),
    );
    return box;
  }

  inventory(): void {
    const { g } = this;
    // Remembers the uid rather than the item, and the item is looked up again at each redraw, so
    // the panel does not go on describing an object that has left the bag.
    let chosen: number | undefined;
    const root = make('div', 'blr98-bag');
    // Wraps a deed as a click handler with the order the bag relies on: change the state, handle
    // the events it raised, then redraw from the result.
    const act = (deed: () => unknown) => () => {
      deed();
      this.ui.handleEvents(g);
      show();
    };
    const buttons = (one: Item): HTMLElement[] => {
      const def = IT[one.id]!;
      const isOn = isEquipped(g, one.uid);
      const list: HTMLElement[] = [];
      if (def.use)
        list.push(
          this.button(
            this.say(t.use),
            act(() => useItem(g, one.uid)),
          ),
        );
      if (def.kind === 'pda')
        list.push(
          this.button(
            this.say(t.reveal),
            act(() => hooks.onPda?.(g, one, g.stashes[0]!)),
          ),
        );
      // One button serves both ways. Whether the thing is on is read when the buttons are built,
      // and the redraw after each deed keeps the label and the action in agreement.
      if (def.kind === 'weapon' || def.kind === 'suit' || def.kind === 'art') {
        const label = isOn ? t.takeOff : def.kind === 'weapon' ? t.equip : t.wear;
        list.push(
          this.button(
            this.say(label),
            act(() => (isOn ? unequip(g, one.uid) : equip(g, one.uid))),
          ),
        );
      }
      if (!def.noDrop && def.kind !== 'quest')
        list.push(
          this.button(
            this.say(t.drop),
            act(() => dropItem(g, one.uid)),
          ),
        );
      return list;
    };
    const tile = (one: Item) => {
      const button = itemTile(g, one, `${isEquipped(g, one.uid) ? 'worn' : ''} ${one.uid === chosen ? 'chosen' : ''}`);
      button.addEventListener('click', () => {
        chosen = one.uid;
        show();
      });
      button.addEventListener(
        'dblclick',
        act(() =>
          IT[one.id]!.use ? useItem(g, one.uid) : isEquipped(g, one.uid) ? unequip(g, one.uid) : equip(g, one.uid),
        ),
      );
      return button;
    };
    // Falls back to the plain label both for an empty slot and for a uid that no longer finds an
    // item.
    const slot = (uid: number | null, label: string) => {
      const one = uid === null ? undefined : item(g, uid);
      return make('div', 'blr98-slot', one ? tile(one) : make('span', '', label));
    };
    const show = () => {
      const { slots } = g;
      const one = chosen === undefined ? undefined : item(g, chosen);
      const worn = make(
        'div',
        'blr98-worn',
        make('h3', '', this.say(t.worn)),
        slot(slots.rifle, '3'),
        slot(slots.suit, '◊'),
        slot(slots.pistol, '2'),
        slot(slots.knife, '1'),
      );
      const belt = make(
        'div',
        'blr98-belt',
        make('h3', '', this.say(t.belt)),
        ...slots.belt.map((uid) => slot(uid, '·')),
      );
      const tiles = make('div', 'blr98-tiles', ...sorted(g.inv).map(tile));
      const info = make(
        'div',
        'blr98-info',
        this.about(one),
        make('div', 'blr98-buttons', ...(one ? buttons(one) : [])),
      );
      const purse = make('p', 'blr98-money', `${this.say(t.money)}: ${g.money} RU`);
      refill(root, make('div', '', worn, belt, purse), make('div', '', tiles, info));
    };
    // Fills the root before the panel opens; `body` then hands over that same element, which later
    // redraws refill in place.
    show();
    this.open(
      'inventory',
      {
        title: t.inventory,
        key: 'bag',
        body: () => root,
        actions: [{ label: t.close, act: () => this.close() }],
        escape: () => this.close(),
      },
      'blr98-wide',
    );
  }

  loot(target: Stash | Actor): void {
    const { g } = this;
    const root = make('div', 'blr98-trade');
    // Actors carry `inv` and stashes carry `items`; this test picks the right list throughout the
    // window.
    const isBody = 'inv' in target;
    const says = isBody ? undefined : g.def.stashes.find(({ id }) => id === target.id)?.says;
    const take = (uid: number) => {
      lootTake(g, target, uid);
      this.ui.handleEvents(g);
      show();
    };
    const show = () => {
      const list = isBody ? target.inv : target.items;
      const theirs = sorted(list).map((one) => {
        const tile = itemTile(g, one);
        tile.addEventListener('click', () => take(one.uid));
        return tile;
      });
      const yours = sorted(g.inv).map((one) => itemTile(g, one));
      const all = () => {
        // Walks over a copy, because taking things changes the list being emptied. The window
        // closes afterwards, so no redraw is needed.
        for (const { uid } of [...(isBody ? target.inv : target.items)]) lootTake(g, target, uid);
        this.ui.handleEvents(g);
        this.close();
      };
      refill(
        root,
        make(
          'div',
          '',
          make('h3', '', g.inLanguage(target.name)),
          ...(says ? [make('p', 'blr98-says', g.inLanguage(says))] : []),
          make('div', 'blr98-tiles', ...theirs),
          ...(theirs.length ? [this.button(this.say(t.takeAll), all)] : [make('p', '', this.say(t.empty))]),
        ),
        make('div', '', make('h3', '', this.say(t.yours)), make('div', 'blr98-tiles quiet', ...yours)),
      );
    };
    // Money is collected by opening the window, not by a click. Setting the body's purse to zero
    // keeps a second search from paying again.
    if (isBody && target.money > 0) {
      g.money += target.money;
      g.msg(`${g.str('received')}${target.money} RU`, '#e0d070');
      target.money = 0;
    }
    show();
    this.open(
      'loot',
      {
        title: isBody ? t.searching : t.opened,
        body: () => root,
        actions: [{ label: t.close, act: () => this.close() }],
        escape: () => this.close(),
      },
      'blr98-wide',
    );
    // The child selector reaches the "take all" button and not anything inside the tile lists. An
    // empty target has no such button, and the focus stays where it was.
    this.ui.panels.element.querySelector<HTMLElement>('.blr98-trade > div > button')?.focus();
  }

  trade(actor: Actor): void {
    const { g } = this;
    const trader = g.traders[actor.id ?? ''];
    if (!trader) return;
    // The uid of the own tile clicked last, kept across redraws for the question about selling
    // worn things.
    let asked = 0;
    const root = make('div', 'blr98-trade');
    const info = make('div', 'blr98-info', make('p', '', this.say(t.howToTrade)));
    const look = (tile: HTMLElement, one: Item) =>
      tile.addEventListener('pointerenter', () => info.replaceChildren(this.about(one)));
    const deal = (deed: () => void) => {
      deed();
      this.ui.handleEvents(g);
      show();
    };
    // Stock entries hold no full item, so this makes one for the tile and its description: ammo as
    // a full box, weapons and suits in perfect condition unless the entry says otherwise,
    // magazines empty with the first ammo listed. Its uid of 0 is for show only; `buy` receives
    // the entry itself.
    const piece = ({ id, cond }: StockEntry): Item => ({
      uid: 0,
      id,
      ...(IT[id]!.kind === 'ammo' && { n: IT[id]!.box! }),
      ...((IT[id]!.kind === 'weapon' || IT[id]!.kind === 'suit') && { cond: cond ?? 1 }),
      ...(IT[id]!.mag && { mag: 0, ammo: IT[id]!.ammo![0]! }),
    });
    const show = () => {
      const stock = sorted(trader.stock).map((entry) => {
        // Prices and the "dear" mark are worked out anew on each redraw, since a deal changes the
        // money they are compared with.
        const price = buyPrice(entry.id, entry.cond, trader);
        const tile = itemTile(g, piece(entry), price > g.money ? 'dear' : '', price);
        tile.addEventListener('click', () => deal(() => buy(g, trader, entry)));
        look(tile, piece(entry));
        return tile;
      });
      const own = sorted(g.inv).map((one) => {
        const price = sellPrice(one, trader);
        const tile = itemTile(g, one, `${price ? '' : 'dear'} ${isEquipped(g, one.uid) ? 'worn' : ''}`, price);
        tile.addEventListener('click', () => {
          // A slip of the finger does not sell the coat off one's back.
          const isWorn = isEquipped(g, one.uid) && asked !== one.uid;
          // Set after the test above, which still needs the previous value. For a worn item with
          // uid 7, the first click stores 7 and shows the warning without a redraw; the second
          // finds 7 already stored and sells. Clicking another of your own tiles in between starts
          // the question over.
          asked = one.uid;
          if (isWorn) info.replaceChildren(this.about(one), make('p', 'blr98-money', this.say(t.sellWorn)));
          else deal(() => sell(g, trader, one.uid));
        });
        look(tile, one);
        return tile;
      });
      const half = (name: string, money: number, tiles: readonly HTMLElement[]) =>
        make('div', '', make('h3', '', `${name}: ${money} RU`), make('div', 'blr98-tiles', ...tiles));
      // `info` is the same element each time, so the description on show survives the redraw that
      // follows a deal.
      refill(
        root,
        half(g.inLanguage(actor.name), trader.money ?? 0, stock),
        half(this.say(t.yours), g.money, own),
        info,
      );
    };
    show();
    this.open(
      'trade',
      {
        title: t.trade,
        body: () => root,
        actions: [{ label: t.close, act: () => this.close() }],
        escape: () => this.close(),
      },
      'blr98-wide',
    );
  }

  // ── The warden's window: for those who know the word ──

  spawnerCheat(action: string): string | undefined {
    // Returns the text to show instead of writing it to the window, and gives undefined for an
    // action it does not know.
    const { g } = this;
    const purse = (more: number) => {
      g.money += more;
      return `${this.say(t.money)}: ${g.money} RU`;
    };
    const deeds: Readonly<Record<string, () => string>> = {
      money1: () => purse(1000),
      money10: () => purse(10_000),
      heal: () => {
        g.healPlayer();
        return this.say(['Здоровье восстановлено', 'Fully healed']);
      },
      repair: () => {
        g.repairGear();
        return this.say(['Снаряжение как новое', 'Gear is as good as new']);
      },
      god: () => {
        // Flipped before the message is built, so the text reports the new state.
        g.invulnerable = !g.invulnerable;
        return `${this.say(['Бессмертие', 'God mode'])}: ${this.say(g.invulnerable ? t.on : t.off)}`;
      },
      clear: () => `${this.say(['Убрано', 'Removed'])}: ${clearSpawned(g)}`,
    };
    return deeds[action]?.();
  }

  spawner(): void {
    const { g } = this;
    const told = make('p', 'blr98-money', ' ');
    const cheat = (id: string, label: Line) =>
      this.button(this.say(label), () => void (told.textContent = this.spawnerCheat(id) ?? ''));
    const choice = (
      names: readonly (readonly [id: string, name: string])[],
      act: (id: string, i: number) => unknown,
    ) => {
      const select = make(
        'select',
        '',
        ...names.map(([id, name]) => Object.assign(make('option', '', name), { value: id })),
      );
      const count = Object.assign(make('input'), { type: 'number', min: '1', max: '9', value: '1' });
      const go = this.button(this.say(t.spawned), () => {
        // Passes a running index along with the id: a count of 3 calls `act` with 0, 1 and 2,
        // which the creature and anomaly rows hand on to the spawner. The item row ignores it.
        for (let i = 0; i < Number(count.value); i++) act(select.value, i);
        this.ui.handleEvents(g);
        told.textContent = `${select.selectedOptions[0]!.textContent} ×${count.value}`;
      });
      return make('div', 'blr98-row', select, count, go);
    };
    // Names are put into the current language as the body is built. The item row leaves out quest
    // items and the bolt. All rows and cheats report into the one `told` line, so the latest
    // message replaces the one before.
    const body = () =>
      make(
        'div',
        'blr98-spawner',
        choice(
          Object.entries(MUTANTS).map(([id, { name }]) => [id, g.inLanguage(name)]),
          (id, i) => spawnMutant(g, id, { i }),
        ),
        choice(
          Object.entries(templates).map(([id, { faction }]) => [id, `${g.inLanguage(FACTIONS[faction]!)}: ${id}`]),
          (id, i) => spawnHuman(g, id, { i }),
        ),
        choice(
          Object.entries(ANOMALIES).map(([id, { name }]) => [id, g.inLanguage(name)]),
          (id, i) => spawnAnomaly(g, id, { i }),
        ),
        choice(
          Object.values(IT)
            .filter(({ kind, id }) => kind !== 'quest' && id !== 'bolt')
            .map(({ id, name }) => [id, g.inLanguage(name)]),
          (id) => spawnItems(g, id),
        ),
        make(
          'div',
          'blr98-buttons',
          cheat('money1', '+1000 RU'),
          cheat('money10', '+10000 RU'),
          cheat('heal', ['Вылечить', 'Heal']),
          cheat('repair', ['Починить', 'Repair']),
          cheat('god', ['Бессмертие', 'God mode']),
          cheat('clear', ['Убрать вызванное', 'Remove the summoned']),
        ),
        told,
      );
    this.open(
      'spawner',
      { title: t.spawner, body, actions: [{ label: t.close, act: () => this.close() }], escape: () => this.close() },
      'blr98-wide',
    );
  }
}
