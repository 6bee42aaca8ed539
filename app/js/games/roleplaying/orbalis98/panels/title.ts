import { ATTRIBUTES, CLASSES, FEATS, PLAYER_CLASSES, POWERS, SKILLS } from '../data/tables.ts';
import { defaultAttrs, defaultFeats, fmtSigned, maxRank, skillCost, skillPoints } from '../rules/character.ts';
import { hairs, makeHero, skins } from '../rules/game.ts';
import type { Attribute, CharacterSpec, SkillId } from '../rules/types.ts';
import { shelf } from '../stored.ts';
import type { UI } from '../ui.ts';
import { drawVista } from '../view/vista.ts';
import { button, make, portrait } from './parts.ts';

const attributes = Object.keys(ATTRIBUTES) as Attribute[];
const points = 78;
const namesHe = ['Тессар', 'Орен', 'Калв', 'Юст', 'Миро'];
const namesShe = ['Тесса', 'Орна', 'Кальва', 'Юста', 'Мира'];

/** The first screen, and the one on which somebody becomes who he is. */
export class TitleScreen {
  spec: CharacterSpec;
  private t = 0;
  private readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
    this.spec = this.defaultSpec('sentinel');
    this.showMenu();
  }

  frame(dt: number): void {
    this.t += dt;
    const { ovx, W, H } = this.ui;
    drawVista(ovx, W, H, { t: this.t, sea: 0 });
  }
  key(event: KeyboardEvent, down: boolean): boolean {
    const { layer } = this.ui;
    if (down && event.code === 'Enter' && !layer.contains(document.activeElement)) {
      layer.querySelector<HTMLElement>('.is-main, nav button')?.focus({ preventScroll: true }); // The next Enter takes it.
      return true;
    }
    if (down && event.code === 'Escape' && this.ui.layer.querySelector('.orb-create')) {
      this.showMenu();
      return true;
    }
    return false;
  }
  destroy(): void {
    this.ui.clearOverlay();
  }

  showMenu(): void {
    const { ui } = this;
    const { bookmark } = ui;
    const entries = [
      ...(bookmark.isThere ? [button('Продолжить', () => bookmark.goOn())] : []),
      button('Новая игра', () => this.showCreation()),
      ...(shelf.newest ? [button('Загрузить', () => ui.openSlots(false))] : []),
      button('Настройки', () => ui.openSettings()),
      ...(ui.host?.onExit ? [button('Выход', () => ui.host!.onExit!())] : []),
    ];
    const title = make(
      'h1',
      '',
      make('small', '', 'FARSTRAND'),
      'Orbalis 98',
      make('i', '', 'Город, который ждёт своё море'),
    );
    ui.layer.replaceChildren(make('div', 'orb-title', title, make('nav', '', ...entries)));
    entries[0]!.focus({ preventScroll: true });
  }

  // ── A new person ──

  defaultSpec(cls: string): CharacterSpec {
    const before = this.spec as CharacterSpec | undefined;
    const base = Object.fromEntries(attributes.map((id) => [id, 8])) as Record<Attribute, number>;
    const { fem = false, name = 'Тессар', skin = 1, hair = 1 } = before ?? {};
    const attrs = { ...base, ...defaultAttrs(cls) };
    // Nothing is left unspent for whoever goes ashore at once: what is half a step short comes first, then the strongest.
    for (let left = points - attributes.reduce((total, id) => total + attrs[id], 0); left > 0; left--) {
      const strongest = attributes.filter((id) => attrs[id] < 16).sort((one, other) => attrs[other] - attrs[one]);
      attrs[strongest.find((id) => attrs[id] % 2) ?? strongest[0]!]++;
    }
    const spec: CharacterSpec = {
      cls,
      fem,
      name,
      skin,
      hair,
      attrs,
      skills: {},
      feat: defaultFeats(cls)[0] ?? '',
    };
    spec.skills = this.autoSkills(spec);
    return spec;
  }
  skillBudget = (spec: CharacterSpec): number => skillPoints(makeHero(spec)) * 3;

  autoSkills(spec: CharacterSpec): Partial<Record<SkillId, number>> {
    const c = makeHero(spec);
    let left = this.skillBudget(spec);
    const skills: Partial<Record<SkillId, number>> = {};
    const order: SkillId[] = [...(CLASSES[spec.cls]?.cskills ?? []), 'per', 'awa', 'tre'];
    for (let pass = 0; pass < 40; pass++) {
      let isBought = false;
      for (const id of order) {
        if (left <= 0) break;
        const cost = skillCost(c, id);
        if (left < cost || (skills[id] ?? 0) >= maxRank(c, id, 1)) continue;
        skills[id] = (skills[id] ?? 0) + 1;
        left -= cost;
        isBought = true;
      }
      if (!isBought) break;
    }
    return skills;
  }

  private showCreation(): void {
    const { ui, spec } = this;
    const again = () => this.showCreation();
    const change = (part: Partial<CharacterSpec>) => {
      Object.assign(spec, part);
      again();
    };
    const classes = PLAYER_CLASSES.map((id) => {
      const { n, t } = CLASSES[id]!;
      const entry = button(
        '',
        () => {
          this.spec = this.defaultSpec(id);
          again();
        },
        id === spec.cls ? 'is-chosen' : '',
      );
      entry.append(make('b', '', n), make('span', '', t));
      return entry;
    });
    const name = make('input');
    Object.assign(name, { value: spec.name, maxLength: 18, ariaLabel: 'Имя' });
    name.addEventListener('input', () => {
      spec.name = name.value.trim() || 'Тессар';
    });
    const isUsual = [...namesHe, ...namesShe].includes(spec.name);
    const look = make(
      'div',
      'orb-row',
      portrait(makeHero(spec), 88),
      make(
        'div',
        'orb-look',
        name,
        button('Имя наугад', () => {
          const names = spec.fem ? namesShe : namesHe;
          change({ name: names[(names.indexOf(spec.name) + 1) % names.length]! });
        }),
        button(spec.fem ? 'Женщина' : 'Мужчина', () =>
          change({ fem: !spec.fem, ...(isUsual && { name: spec.fem ? namesHe[0]! : namesShe[0]! }) }),
        ),
        button('Цвет кожи', () => change({ skin: (spec.skin + 1) % skins.length })),
        button('Цвет волос', () => change({ hair: (spec.hair + 1) % hairs.length })),
      ),
    );
    const sum = attributes.reduce((total, id) => total + spec.attrs[id], 0);
    const rows = attributes.map((id) => {
      const set = (by: number) => {
        spec.attrs[id] += by;
        spec.skills = this.autoSkills(spec);
        again();
      };
      const less = button('−', () => set(-1));
      const more = button('+', () => set(1));
      less.disabled = spec.attrs[id] <= 8;
      more.disabled = spec.attrs[id] >= 18 || sum >= points;
      const value = spec.attrs[id];
      return make(
        'div',
        'orb-line',
        make('span', '', ATTRIBUTES[id]),
        less,
        make('b', '', String(value)),
        more,
        make('i', '', fmtSigned(Math.floor((value - 10) / 2))),
      );
    });
    const skills = (Object.keys(SKILLS) as SkillId[]).map((id) =>
      make('div', 'orb-line', make('span', '', SKILLS[id].n), make('b', '', String(spec.skills[id] ?? 0))),
    );
    const feats = defaultFeats(spec.cls).map((id) => {
      const entry = button(FEATS[id]!.n, () => change({ feat: id }), id === spec.feat ? 'is-chosen' : '');
      entry.title = FEATS[id]!.t;
      return entry;
    });
    const powers = CLASSES[spec.cls]!.powers.map((id) => `${POWERS[id]!.n}: ${POWERS[id]!.t}`).join(' ');
    ui.layer.replaceChildren(
      make(
        'section',
        'orb-panel orb-create',
        make('h2', '', 'Кто сошёл на причал?'),
        make('div', 'orb-classes', ...classes),
        make(
          'div',
          'orb-columns',
          make(
            'div',
            '',
            look,
            make('h3', '', 'Черта'),
            make('div', 'orb-chips', ...feats),
            make('p', '', FEATS[spec.feat]!.t),
          ),
          make('div', '', make('h3', '', `Свойства (свободно: ${points - sum})`), ...rows),
          make('div', '', make('h3', '', 'Навыки'), ...skills, make('p', '', powers)),
        ),
        make(
          'nav',
          '',
          button('Назад', () => this.showMenu()),
          button('На берег', () => ui.startNewGame(spec), 'is-main'),
        ),
      ),
    );
    ui.layer.querySelector<HTMLElement>('.is-main')?.focus({ preventScroll: true });
  }
}
