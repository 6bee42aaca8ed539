/*
 * Draws the strip of controls under the picture and keeps it in step with the game. The
 * constructor builds the elements once and ties the buttons to methods of `ui`; after that
 * `update` reads the character and the combat afresh and changes texts, classes and lamps in
 * place. Nothing here watches the game, so whoever changes life, points, turn or weapon has to see
 * that `update` is called. The gauge and the weapon button have helpers of their own, and the
 * latter is rebuilt only when its text differs.
 */
import { say } from '../rules/words.ts';
import type { WastrelUI } from '../ui.ts';
import { itemPicture } from '../view/items.ts';
import { button, make } from './make.ts';

/**
 * The most action points the row can show: a `maxAp` above this gets no further lamps.
 */
const lampCount = 10;

/** A ship's gauge: its needle shows how much life is left. */
function gauge(): { element: HTMLElement; show(share: number, text: string): void } {
  const element = make('div', 'wa-gauge');
  const marks = Array.from({ length: 11 }, (_, at) => {
    // Eleven marks span 270 degrees clockwise: mark 0 lies at 225 degrees (lower left), mark 5 at
    // 90 (straight up), mark 10 at -45 (lower right).
    const angle = Math.PI * (1.25 - at * 0.15);
    const point = (far: number) =>
      `${(40 + Math.cos(angle) * far).toFixed(1)} ${(40 - Math.sin(angle) * far).toFixed(1)}`;
    // Marks 0, 5 and 10 are thicker and reach further in, to radius 24 instead of 27. The first
    // three are red, which covers life up to a fifth.
    return `<path d="M${point(31)}L${point(at % 5 ? 27 : 24)}" stroke="${at < 3 ? '#b3261a' : '#2c2620'}" stroke-width="${at % 5 ? 1 : 2}"/>`;
  });
  element.innerHTML = `
    <svg viewBox="0 0 80 80" width="80" height="80">
      <path d="M18 62A31 31 0 0 1 10.5 30.4" fill="none" stroke="#c8402c" stroke-width="3" opacity="0.75"/>
      ${marks.join('')}
      <g class="wa-needle"><path d="M38.6 46L40 14L41.4 46Z" fill="#8c1f14"/></g>
      <circle cx="40" cy="40" r="4" fill="#3a322a"/><circle cx="39" cy="39" r="1.4" fill="#c9b98a"/>
    </svg>`;
  const value = make('div', 'wa-gauge-value');
  element.append(value, make('div', 'wa-glass'));
  const needle = element.querySelector<SVGElement>('.wa-needle')!;
  return {
    element,
    show: (share, text) => {
      // The needle is drawn pointing up, so half of life means no turn: a share of 0 gives -135
      // degrees, 0.5 gives 0 and 1 gives 135, matching the marks. A share outside 0 to 1 would
      // carry it past them.
      needle.style.transform = `rotate(${-135 + 270 * share}deg)`;
      value.textContent = text;
    },
  };
}

/** The panel under the picture: the log, life, action points, the weapon and the buttons. */
export class Console {
  readonly element: HTMLElement;
  private readonly life = gauge();
  private readonly lamps = Array.from({ length: lampCount }, () => make('i', 'wa-lamp'));
  private readonly armour = make('b');
  private readonly level = make('b');
  private readonly state = make('div', 'wa-state');
  private readonly weapon: HTMLButtonElement;
  private readonly aim: HTMLButtonElement;
  private readonly turn: HTMLButtonElement;
  private shownWeapon = '';
  private readonly ui: WastrelUI;

  constructor(ui: WastrelUI) {
    this.ui = ui;
    const log = make('div', 'wa-log');
    const body = make('div', 'wa-log-content');
    body.id = 'wa-log-content';
    log.append(body);
    this.weapon = button('', () => ui.toggleModal('inv'), 'wa-weapon');
    this.aim = button('Прицел', () => ui.toggleAim(), 'wa-aim');
    this.aim.title = say('Выбрать, куда бить (A)');
    this.turn = button('', () => ui.pressTurn(), 'wa-turn');
    const key = (label: string, letter: string, modal: 'inv' | 'cha' | 'wristpad') => {
      const element = button(label, () => ui.toggleModal(modal), 'wa-key');
      element.title = say`Клавиша ${letter}`;
      return element;
    };
    const menu = button('Меню', () => ui.togglePause(), 'wa-key');
    menu.title = say`Клавиша ${'Esc'}`;
    this.element = make(
      'div',
      'wa-console',
      log,
      make('div', 'wa-dials', this.life.element),
      make(
        'div',
        'wa-points',
        make('div', 'wa-plate', 'Очки действия'),
        make('div', 'wa-lamps', ...this.lamps),
        make('div', 'wa-numbers', make('span', '', 'Броня ', this.armour), make('span', '', 'Уровень ', this.level)),
        this.state,
      ),
      make('div', 'wa-hand', this.weapon, this.aim),
      make(
        'div',
        'wa-keys',
        this.turn,
        key('Рюкзак', 'I', 'inv'),
        key('Персонаж', 'C', 'cha'),
        key('Планшет', 'P', 'wristpad'),
        menu,
      ),
    );
  }

  update(): void {
    const { char, combat, isAiming, isAttacking } = this.ui;
    this.life.show(char.hp / char.maxHp, `${char.hp}`);
    const isTurn = combat.inCombat && combat.turn === 'player';
    this.lamps.forEach((lamp, at) => {
      // While the opponent moves the limit is 0 and the whole row goes dark, whatever points the
      // character holds. With `ap` 3 at other times, lamps 0 to 2 are lit.
      lamp.classList.toggle('is-lit', at < (combat.inCombat && !isTurn ? 0 : char.ap));
      lamp.hidden = at >= char.maxAp;
    });
    this.armour.textContent = `${char.armourClass}`;
    this.level.textContent = `${char.level}`;
    // One line has room for one message, so the order is the priority: poison hides whose turn it
    // is, a fight hides free skill points, and these hide the choice between attack and look.
    const state = char.poison
      ? say`Отравление (${char.poison})`
      : combat.inCombat
        ? isTurn
          ? 'Ваш ход'
          : 'Ход противника'
        : char.skillPoints
          ? 'Есть очки навыков'
          : isAttacking
            ? 'Атака'
            : 'Осмотр';
    this.state.textContent = say(state);
    this.state.classList.toggle('is-alarm', combat.inCombat || char.poison > 0);
    this.turn.textContent = say(!combat.inCombat ? 'В бой' : isTurn ? 'Конец хода' : 'Ждите');
    // The button stays usable outside a fight, where pressing it is the way to start one.
    this.turn.disabled = combat.inCombat && !isTurn;
    this.turn.classList.toggle('is-next', combat.isSpent);
    this.aim.classList.toggle('is-pressed', isAiming);
    this.showWeapon();
  }

  private showWeapon(): void {
    const { char, combat } = this.ui;
    const { name, ammunition, cost } = combat.weapon;
    const text = `${say(name)}${ammunition ? ` (${char.count(ammunition)})` : ''}`;
    // `update` may run often, so the picture is rebuilt only when the name or the ammunition count
    // has changed. The empty start value lets the first call through.
    if (text === this.shownWeapon) return;
    this.shownWeapon = text;
    this.weapon.replaceChildren(itemPicture(char.weapon, 56), make('span', '', text), make('em', '', say`${cost} ОД`));
    this.weapon.title = say('Сменить оружие (I)');
  }
}
