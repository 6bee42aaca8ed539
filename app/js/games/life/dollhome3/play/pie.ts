/*
 * Turns a click in the town into a ring of things to do. The click is resolved to a person, an
 * object or a tile of ground, a list of entries is gathered for it, and the ring shows them around
 * the spot. An entry either opens a further ring, explains why it is off, or goes to doEntry to be
 * carried out. Entries hold a key with its target and options, or a special function to run
 * instead.
 */
import { make } from '#lib/make.ts';
import { ACTS } from '../rules/action.ts';
import { type MenuEntry, socialMenu } from '../rules/people.ts';
import { phoneCalls } from '../rules/phone.ts';
import type { Sim } from '../rules/sim.ts';
import { currentShift } from '../rules/work.ts';
import type { Ob } from '../rules/world.ts';
import { CAREERS } from '../tables/careers.ts';
import { OBJECTS } from '../tables/objects.ts';
import { RECIPES, SKILLS } from '../tables/skills.ts';
import { GENRES } from '../tables/socials.ts';
import { MUSIC, MUSIC_NAMES } from '../tables/traits.ts';
import type { UI } from '../ui.ts';
import { iconSVG } from '../view/icons.ts';
import { doEntry, fxClick } from './hand.ts';

/**
 * A page of this many plus the entry for more makes ten, which is also the most a ring holds
 * without pages.
 */
const perRing = 9;

/**
 * An act's name may be a function of who does it and to what. The key must exist in ACTS.
 */
const named = (sim: Sim, key: string, target: unknown, ui: UI): string => {
  const { name } = ACTS[key]!;
  return typeof name === 'function' ? name(sim, target, ui.game) : name;
};

/** Some deeds ask what, with whom or for how long. */
function choices(ui: UI, sim: Sim, key: string, ob: Ob): MenuEntry[] | undefined {
  // The extras are spread last, so they add an icon or a reason for being off and could override
  // the rest. An undefined result from choices means that the act has nothing to ask.
  const entry = (label: string, opt: Record<string, unknown>, more: Partial<MenuEntry> = {}): MenuEntry => ({
    label,
    key,
    target: ob,
    opt,
    ...more,
  });
  const money = ui.game.hh(sim)?.funds ?? 0;
  // Dishes one level beyond the cook's reach are listed too, but switched off. At cooking 2 a
  // recipe of level 3 shows as out of reach and one of level 4 not at all; natural_cook moves both
  // limits up by one. Lack of skill is named before lack of money, and without a household the
  // money counts as 0.
  const dishes = (isQuick: boolean) =>
    Object.entries(RECIPES)
      .filter(
        ([, recipe]) =>
          (isQuick ? recipe.quick || recipe.cook === 0 : !recipe.quick) &&
          recipe.lvl <= sim.skillLevel('cooking') + (sim.has('natural_cook') ? 1 : 0) + 1,
      )
      .map(([recipe, { name, cost, lvl }]) =>
        entry(
          `${name}, §${cost}`,
          { recipe },
          {
            icon: 'm_food',
            disabled:
              lvl > sim.skillLevel('cooking') + (sim.has('natural_cook') ? 1 : 0)
                ? `Нужна кулинария ${lvl}`
                : cost > money
                  ? 'Не хватает денег'
                  : null,
          },
        ),
      );
  switch (key) {
    case 'quick_meal':
      return dishes(true);
    case 'cook_meal':
      return dishes(false);
    case 'study_skill':
      return Object.entries(SKILLS).map(([skill, { name, icon }]) =>
        entry(
          name,
          { skill },
          { icon, disabled: sim.skillLevel(skill) >= 5 ? 'В книгах дальше «и так всем ясно»' : null },
        ),
      );
    case 'listen':
    case 'dance':
      return MUSIC.map((genre) => entry(MUSIC_NAMES[genre]!, { genre }, { icon: 'm_music' }));
    case 'watch_tv':
      // The channel is the position in this list, so reordering the titles changes which number
      // each one sends.
      return ['Сериал «Штора напротив»', 'Кулинарный поединок', 'Погода и люди', 'Мультики'].map((label, channel) =>
        entry(label, { channel }, { icon: 'm_tv' }),
      );
    case 'write_novel':
      // A novel already begun needs no genre, so the act is offered directly.
      return sim.flags.novel
        ? undefined
        : GENRES.map((label, genre) => entry(label, { genre }, { icon: 'sk_writing' }));
    case 'find_job':
      return Object.entries(CAREERS).map(([career, { name, icon }]) =>
        entry(name, { career }, { icon, disabled: sim.job?.c === career ? 'Уже там' : null }),
      );
    case 'teleport':
      return ui.game.lots
        .filter(({ zone, id }) => zone === 'venue' || id === ui.game.hh(sim)?.lot)
        .map((lot) => entry(lot.name, { lot: lot.id }));
    // The object is passed on as target, which makes the calls use the key 'phone_call'; without
    // one the person is the target and the key is 'phone'.
    case 'phone_call':
      return phoneMenu(ui, sim, ob);
    default:
      return undefined;
  }
}

function phoneMenu(ui: UI, sim: Sim, target: unknown = sim): MenuEntry[] {
  const { game } = ui;
  const key = target === sim ? 'phone' : 'phone_call';
  // Whom one can ring: living people of other households who have been met, closest first, leaving
  // out kids and those with svc. Eighteen names fill exactly two rings of nine.
  const known = [...game.dollhome.values()]
    .filter(
      (other) =>
        other !== sim &&
        !other.dead &&
        !other.svc &&
        !other.isKid &&
        other.hh !== sim.hh &&
        game.bonds.peek(sim, other)?.met,
    )
    .sort((a, b) => game.bonds.of(sim, b).v - game.bonds.of(sim, a).v)
    .slice(0, 18);
  const people = (call: string): MenuEntry[] =>
    known.map((other) => ({ label: other.first, key, target, opt: { call, who: other.id }, icon: 'm_phone' }));
  const noNumbers = known.length ? null : 'Номеров нет';
  // Reasons why a call is off, by its name; a call not listed here stays on. A party already
  // gathered is named before the lack of numbers.
  const closed: Readonly<Record<string, string | null>> = {
    party: game.hh(sim)?.party ? 'Уже собрали' : noNumbers,
    sick: currentShift(game, sim) ? null : 'Сегодня на работу и так не надо',
  };
  const calls = phoneCalls.filter(({ grown, job }) => (!grown || sim.isGrown) && (!job || sim.job));
  // With nobody to ring, the lists of names are empty, but the reason set beside them is checked
  // first on a click, so no empty ring opens.
  return [
    { label: 'Поболтать', icon: 'm_talk', sub: people('chat'), disabled: noNumbers },
    ...calls.map(
      ({ call, label, icon }): MenuEntry =>
        call === 'invite'
          ? { label, icon, sub: people('invite'), disabled: noNumbers }
          : { label, icon, key, target, opt: { call }, disabled: closed[call] ?? null },
    ),
  ];
}

function objEntries(ui: UI, sim: Sim, ob: Ob): MenuEntry[] {
  const { game } = ui;
  // A broken object offers nothing but its repair.
  const keys = ob.broken ? ['repair'] : OBJECTS[ob.t]!.acts;
  return keys.flatMap((key): MenuEntry[] => {
    if (!ACTS[key]) return [];
    // True offers the act, and a text shows it greyed out with that text as the reason. The answer
    // tested first leaves it out altogether.
    const answer = game.agenda.allows(key, sim, ob);
    if (answer === '') return [];
    const base = { label: named(sim, key, ob, ui), icon: ACTS[key]!.icon ?? 'm_hand' };
    const disabled = answer === true ? null : answer;
    // Choices are worked out only for an act that is allowed. If there are none, the entry carries
    // the act itself rather than an empty ring.
    const sub = disabled ? undefined : choices(ui, sim, key, ob);
    return [sub?.length ? { ...base, sub } : { ...base, key, target: ob, disabled }];
  });
}

/** What somebody can do without anything. */
function selfEntries(ui: UI, sim: Sim): MenuEntry[] {
  const { game } = ui;
  // Unlike acts on objects, these appear only when fully allowed, never greyed out. Going home is
  // left out for somebody already on the home lot.
  const own = [
    'do_homework',
    'sleep_floor',
    'tidy',
    'plant',
    'jog',
    'go_home',
    'drink_elixir',
    'fish',
    'go_bathe',
  ].flatMap((key): MenuEntry[] =>
    game.agenda.allows(key, sim, sim) === true && !(key === 'go_home' && sim.lot === game.hh(sim)?.lot)
      ? [{ label: named(sim, key, sim, ui), icon: ACTS[key]!.icon ?? 'm_hand', key, target: sim }]
      : [],
  );
  // Places to go are venues, and homes where at least one member has been met. The lot one stands
  // on and one's own home are left out.
  const places = game.lots
    .filter(
      ({ zone, id }) =>
        (zone === 'venue' || zone === 'home') && id !== sim.lot && (zone === 'venue' || game.hh(sim)?.lot !== id),
    )
    .filter(
      ({ zone, hh }) =>
        zone === 'venue' ||
        (hh !== null && game.members(game.households.get(hh)!).some((one) => game.bonds.peek(sim, one)?.met)),
    );
  const outfits: MenuEntry = {
    label: 'Переодеться',
    icon: 'm_shirt',
    sub: [
      ['everyday', 'Обычное'],
      ['formal', 'На выход'],
      ['sleep', 'Пижама'],
      ['athletic', 'Спортивное'],
      ['swim', 'Плавать'],
    ].map(([kind, label]) => ({
      label: label!,
      special: () => {
        sim.wear(kind!);
        game.fx('sparkle', sim);
      },
    })),
  };
  // Coming out cancels the first action in the queue, and is offered only while the person is
  // inside something.
  const inside = sim.inside !== null ? [{ label: 'Выйти', icon: 'm_door', special: () => sim.queue[0]?.cancel() }] : [];
  // A toddler gets no phone, outings or change of clothes, only the way out and the acts allowed
  // above.
  return [
    ...inside,
    ...(sim.isToddler
      ? []
      : [
          { label: 'Телефон', icon: 'm_phone', sub: phoneMenu(ui, sim) },
          {
            label: 'Сходить',
            icon: 'm_foot',
            sub: places.map((lot) => ({
              label: lot.hh ? `К семье ${game.households.get(lot.hh)?.name}` : lot.name,
              key: 'visit_lot',
              target: lot,
              icon: lot.hh ? 'm_house' : 'm_tree',
            })),
          },
          outfits,
        ]),
    ...own,
  ];
}

function simEntries(ui: UI, sim: Sim, other: Sim): MenuEntry[] {
  const { game } = ui;
  // Acts meant for a person are picked from the whole table by their on field, and come before the
  // social entries.
  const care = Object.values(ACTS).flatMap(({ key, on, icon = 'm_hand' }): MenuEntry[] =>
    on === 'sim' && game.agenda.allows(key, sim, other) === true
      ? [{ label: named(sim, key, other, ui), icon, key, target: other }]
      : [],
  );
  return [...care, ...socialMenu(game, sim, other)];
}

/** Long words in one row of the ring make room for each other. */
function spread(items: readonly HTMLElement[], middle: number): void {
  // All positions are read before any is written, and sorted from left to right so that the first
  // of each pair below is the left one.
  const all = items
    .map((item) => ({ item, x: item.offsetLeft, y: item.offsetTop, w: item.offsetWidth, h: item.offsetHeight }))
    .sort((a, b) => a.x - b.x);
  all.forEach((left, at) => {
    for (const right of all.slice(at + 1)) {
      // Treats x as the middle of a button and asks for a gap of 6. Widths 100 and 80 at 200 and
      // 270 need 96 but have 70, so they overlap by 26. With the ring's middle between them, each
      // moves by 13.
      const over = (left.w + right.w) / 2 + 6 - (right.x - left.x);
      // Buttons at least one height apart are in different rows and cannot collide.
      if (over <= 0 || Math.abs(left.y - right.y) >= left.h) continue;
      // Whoever stands to the left of the middle goes left, the other one right.
      const share = left.x >= middle ? 0 : right.x <= middle ? 1 : 0.5;
      left.x -= over * share;
      right.x += over * (1 - share);
    }
  });
  for (const { item, x } of all) item.style.left = `${x}px`;
}

/** What one can do with somebody, something or somewhere, in a ring around it. */
export class Pie {
  private readonly ui: UI;
  private ring: HTMLElement | undefined;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get isOpen(): boolean {
    return this.ring !== undefined;
  }
  close(): void {
    this.ring?.remove();
    this.ring = undefined;
    // The tip may belong to a button that has just gone.
    this.ui.tips.hide();
  }

  /** A ring of things to do around the place where one has clicked; more than fit turn to the next ring. */
  open(sim: Sim, title: string, entries: readonly MenuEntry[], x: number, y: number, page = 0): void {
    const { ui } = this;
    this.close();
    // Eleven entries make two pages: nine and the one for more, then two and the one for more,
    // which leads back to the first.
    const pages = Math.ceil(entries.length / perRing);
    const shown: MenuEntry[] =
      entries.length <= perRing + 1 ? [...entries] : entries.slice(page * perRing, (page + 1) * perRing);
    if (shown.length < entries.length)
      shown.push({
        label: 'Ещё…',
        icon: 'b_right',
        special: () => this.open(sim, title, entries, x, y, (page + 1) % pages),
      });
    const el = make('div', 'dhm3-pie');
    const { width, height } = ui.frame;
    // The ring grows with its entries: four give radii of 132 and 92, ten give 186 and 150.
    const rx = Math.min(190, 96 + shown.length * 9);
    const ry = Math.min(150, 52 + shown.length * 10);
    // Shifts the middle so that the ring and its words stay within the frame. A click at x = 50
    // with four entries centres it at 210. In a frame too small for both margins, the left and top
    // ones win.
    const cx = Math.max(rx + 78, Math.min(width - rx - 78, x));
    const cy = Math.max(ry + 24, Math.min(height - ry - 24, y));
    const head = make('button', 'dhm3-pie-head');
    const picture = make('img', '');
    picture.src = ui.photo.portrait(sim, 64);
    picture.alt = '';
    head.append(picture, make('span', '', title));
    head.onclick = () => this.close();
    Object.assign(head.style, { left: `${cx}px`, top: `${cy}px` });
    el.append(head);
    shown.forEach((entry, at) => {
      // The first entry stands at the top and the rest follow clockwise, so four of them land at
      // top, right, bottom and left.
      const angle = -Math.PI / 2 + (2 * Math.PI * at) / shown.length;
      const button = make('button', `dhm3-pie-item${entry.disabled ? ' is-off' : ''}`);
      if (entry.icon) button.insertAdjacentHTML('afterbegin', iconSVG(entry.icon, 14));
      button.append(entry.label + (entry.sub ? '…' : ''));
      Object.assign(button.style, { left: `${cx + rx * Math.cos(angle)}px`, top: `${cy + ry * Math.sin(angle)}px` });
      if (entry.disabled) ui.tips.on(button, entry.disabled);
      // A button that is off still takes clicks, so that it can say why. This check comes first,
      // as such an entry may also hold a sub list.
      button.onclick = () => {
        if (entry.disabled) {
          ui.audio.ui('deny');
          ui.tips.say(entry.disabled);
          return;
        }
        if (entry.sub) {
          ui.audio.ui('click');
          // The further ring starts from the original click, not the shifted middle, and is placed
          // anew for its own size.
          this.open(sim, entry.label, entry.sub, x, y);
          return;
        }
        // The entry for more reopens the ring itself, so it is not closed here first. It is known
        // by its icon together with special; another entry with both would be treated as a page
        // turn.
        const isTurning = entry.icon === 'b_right' && entry.special;
        if (!isTurning) this.close();
        doEntry(ui, sim, entry);
      };
      el.append(button);
    });
    // The ring must be in the document before spread runs, as detached elements have no measurable
    // size.
    ui.top.append(el);
    spread([...el.querySelectorAll<HTMLElement>('.dhm3-pie-item')], cx);
    this.ring = el;
  }

  /** A click on somebody, something or somewhere. */
  openAt(x: number, y: number): void {
    const { ui } = this;
    const { game, renderer } = ui;
    if (ui.mode !== 'live' || ui.pursuit !== 'live') return;
    const sim = game.selected;
    const { hit } = renderer.pick(x, y);
    // Without a living selected person nobody can act, so a click only selects somebody who is
    // active.
    if (!sim || sim.dead) {
      if (hit?.kind === 'sim' && game.isActive(hit.sim)) (game.sel = hit.sim.id), ui.hud.refresh(true);
      return;
    }
    fxClick(ui, x, y);
    if (hit?.kind === 'sim') {
      const other = hit.sim;
      this.open(sim, other.first, other === sim ? selfEntries(ui, sim) : simEntries(ui, sim, other), x, y);
      return;
    }
    // An object with nothing to offer counts as the ground beneath it, and the click falls through
    // to the tile.
    const entries = hit ? objEntries(ui, sim, hit.ob) : [];
    if (hit && entries.length) {
      this.open(sim, OBJECTS[hit.ob.t]!.name, entries, x, y);
      return;
    }
    // The click comes in layout pixels and the camera works in canvas pixels. The ray is met at
    // the height of the storey in view, 2.6 for each, and rounded down to a tile.
    const k = ui.canvas.width / ui.frame.width;
    const ground = renderer.cam.ground(x * k, y * k, ui.sight.storey * 2.6);
    const tile = [Math.floor(ground.x), Math.floor(ground.y), ui.sight.storey] as const;
    const lot = game.lots[game.world.lotAt(tile[0], tile[1])];
    const isFree = game.world.walkable(tile[0], tile[1], tile[2]);
    // Planting is offered only with a seed in hand and on the family's own lot.
    const seeds = sim.inv.some(({ k: kind }) => kind === 'seed') && lot?.id === game.hh(sim)?.lot;
    // A tile that cannot be walked still opens the ring, with both ways of going there off and the
    // reason given. Ground without a named lot is titled as the street.
    this.open(
      sim,
      lot?.name || 'Улица',
      [
        { label: 'Идти сюда', icon: 'm_foot', key: 'go_here', target: tile, disabled: isFree ? null : 'Тут не пройти' },
        {
          label: 'Бегом сюда',
          icon: 'sk_athletic',
          key: 'go_here',
          target: tile,
          opt: { run: true },
          disabled: isFree ? null : 'Тут не пройти',
        },
        ...(seeds ? [{ label: 'Посадить здесь', icon: 'sk_gardening', key: 'plant', target: tile }] : []),
      ],
      x,
      y,
    );
  }
}
