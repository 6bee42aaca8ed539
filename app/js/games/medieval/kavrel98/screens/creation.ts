/*
 * Leads from the choice of a side to the choice and shaping of a body, and from there into a new
 * game. `openSides` makes a `Creation` for the side picked, which opens the second panel. Choosing
 * a body or changing a feature updates the fields and then calls `show`, which redraws the
 * portrait and marks the chosen button. `wake` hands the fields on to the game.
 */
import { make } from '#lib/make.ts';
import { hairColours, heroKit, lookOf, skinTones } from '../play/save.ts';
import { HEROES } from '../tables/people.ts';
import type { Look, Team } from '../types.ts';
import type { UI } from '../ui.ts';
import { button, canvas, showMaking } from './parts.ts';
import { drawPortrait } from './portrait.ts';

const sides: readonly (readonly [Team, string, string])[] = [
  ['elf', 'Корни', 'Эльфы. Дома на деревьях, ладони в коре. Стреляют на вдохе, едят стоя на ветке.'],
  ['guard', 'Дворец', 'Стража. Прямая спина, чужие сапоги, щит на левой.'],
  ['villain', 'Форт', 'Люди Злого. Рубцы, долги и вы над ними. Имя выберете сами.'],
];

/** A new game: whose side? */
export function openSides(ui: UI): void {
  ui.panels.open({
    title: 'За кого болит?',
    body: () =>
      make(
        'div',
        'kvr-list kvr-sides',
        ...sides.map(([side, name, about]) => button(name, () => new Creation(ui, side).open(), about)),
      ),
    actions: [{ label: 'Назад', act: () => {} }],
  });
}

/** The body in which one wakes up. */
class Creation {
  private readonly ui: UI;
  private readonly side: Team;
  private readonly ids: readonly string[];
  private hero: string;
  private look: Look;
  private name: string;
  /** Whoever chooses hair takes the hat off before the mirror. */
  private isBare = false;
  private readonly picture = canvas(236, 280);
  private readonly about = make('p');
  private field = make('input');
  private heroes: readonly HTMLButtonElement[] = [];

  /**
   * The hero from the settings is kept only if he belongs to this side; otherwise the side's first
   * hero is taken. The look starts from that hero's kit, so `hero` has to be settled first.
   */
  constructor(ui: UI, side: Team) {
    const { hero, villainName } = ui.settings.values;
    this.ui = ui;
    this.side = side;
    this.ids = Object.keys(HEROES).filter((id) => HEROES[id]!.kit.side === side);
    this.hero = this.ids.includes(hero) ? hero : this.ids[0]!;
    this.look = lookOf(heroKit(this.hero));
    this.name = villainName || HEROES[this.hero]!.name;
  }

  open(): void {
    const { panels } = this.ui;
    panels.open({
      title: 'Чьё тело?',
      body: () => this.body(),
      actions: [
        { label: 'Проснуться', act: () => this.wake() },
        { label: 'Назад', act: () => {} },
      ],
    });
    // Whoever is content with this body goes on.
    panels.element.querySelector<HTMLElement>('.game-panel-actions button')?.focus();
  }

  private body(): HTMLElement {
    // The panel may build its body again, so the field is made anew and filled from `name`, which
    // holds what has been typed so far.
    this.field = make('input');
    Object.assign(this.field, { type: 'text', maxLength: 18, value: this.name });
    this.field.addEventListener('input', () => {
      // Trimmed, so a name of nothing but spaces becomes empty and `wake` falls back on its own.
      this.name = this.field.value.trim();
    });
    this.heroes = this.ids.map((id) => button(HEROES[id]!.name, () => this.choose(id)));
    // Comes after the buttons are made, because `show` marks the chosen one among them.
    this.show();
    const right = make('div', '', this.about, make('div', 'kvr-list', ...this.heroes, ...this.features()));
    if (this.side === 'villain') right.prepend(make('label', '', 'Имя ', this.field));
    return make('div', 'kvr-talk', this.picture, right);
  }

  private choose(id: string): void {
    this.hero = id;
    this.look = lookOf(heroKit(id));
    // A new body starts with its own look and its hat on again.
    this.isBare = false;
    // The name follows the body chosen, and replaces what was typed, unless the settings already
    // hold a villain's name.
    if (this.side === 'villain' && !this.ui.settings.values.villainName)
      this.field.value = this.name = HEROES[id]!.name;
    this.show();
  }

  private features(): HTMLButtonElement[] {
    const change = (text: string, next: (look: Look) => void, isHair = false) =>
      button(text, () => {
        next(this.look);
        // Stays set through later changes of face or skin, until another body is chosen.
        this.isBare ||= isHair;
        this.show();
      });
    // The remainder brings each round back to its start: with four faces, face 3 is followed by (3
    // + 1) % 4 = 0.
    return [
      change('Лицо', (look) => (look.face = (look.face + 1) % 4)),
      change('Кожа', (look) => (look.skin = (look.skin + 1) % skinTones.length)),
      change(
        'Волосы',
        (look) => {
          const hairs = this.hero.endsWith('.f')
            ? ['braid', 'bun', 'long', 'tail']
            : ['short', 'long', 'bald', 'bowl', 'tail', 'crest'];
          // A hair that is not in the list has index -1, so the next one is the first. From
          // `tail`, the last for `.f` heroes, it goes back to `braid`.
          look.hair = hairs[(hairs.indexOf(look.hair) + 1) % hairs.length]!;
        },
        true,
      ),
      change('Цвет волос', (look) => (look.hairColor = (look.hairColor + 1) % hairColours.length), true),
      change('Борода', (look) => (look.beard = !look.beard)),
    ];
  }

  private show(): void {
    const kit = heroKit(this.hero, this.look);
    // The hat is taken off in a copy for the portrait; it is not part of what `wake` passes on.
    drawPortrait(this.picture.getContext('2d')!, this.isBare ? { ...kit, head: null } : kit);
    this.about.textContent = HEROES[this.hero]!.about;
    for (const [at, button] of this.heroes.entries()) {
      const isChosen = this.ids[at] === this.hero;
      button.ariaPressed = `${isChosen}`;
      // Writes into the button's first child, which holds the name, so the rest of the button is
      // left alone.
      button.firstElementChild!.textContent = `${isChosen ? '● ' : ''}${HEROES[this.ids[at]!]!.name}`;
    }
  }

  private wake(): void {
    const { ui, side, hero, look, name } = this;
    // The start is handed over as a callback, so `bookmark` decides when it runs.
    ui.keeping.bookmark.begin(() => {
      showMaking(ui);
      // Only a villain has a name of his own, with `Злой` in place of an empty one; the other
      // sides pass null.
      ui.startGame({ side, hero, look, name: side === 'villain' ? name || 'Злой' : null });
    });
  }
}
