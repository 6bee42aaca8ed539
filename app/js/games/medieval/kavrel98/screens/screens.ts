import { settingRows } from '#kits/games/setting-rows.ts';
import { make } from '#lib/make.ts';
import { belongings, nameOf, stash } from '../flesh/body.ts';
import { caps } from '../flesh/caps.ts';
import { limbs } from '../flesh/wounds.ts';
import { buildingOf, HEALERS } from '../land/places.ts';
import * as Acts from '../play/acts.ts';
import * as Econ from '../play/econ.ts';
import { goalLine, goalSpot, openErrands } from '../play/goals.ts';
import type { RoadAction } from '../play/later.ts';
import { hairColours, heroKit, lookOf, skinTones } from '../play/save.ts';
import { type Reply, speak } from '../play/talk.ts';
import { reportsOf } from '../play/war.ts';
import { ITEMS, nameOfItem } from '../tables/items.ts';
import { HEROES } from '../tables/people.ts';
import { SHOPS } from '../tables/shops.ts';
import { SPOTS } from '../tables/spots.ts';
import { FIT_STORIES } from '../tables/talks.ts';
import { weaponOf } from '../tables/weapons.ts';
import type { Body, GameEvent, Look, Person, State, Team } from '../types.ts';
import type { UI } from '../ui.ts';
import { openDeeds } from '../war/deeds.ts';
import { drawDoll } from './hud.ts';
import { drawMap } from './map.ts';
import { drawPortrait } from './portrait.ts';
import { openRoad } from './war.ts';

const canvas = (width: number, height: number): HTMLCanvasElement => Object.assign(make('canvas'), { width, height });
const sides: readonly (readonly [Team, string, string])[] = [
  ['elf', 'Корни', 'Эльфы. Дома на деревьях, ладони в коре. Стреляют на вдохе, едят стоя на ветке.'],
  ['guard', 'Дворец', 'Стража. Прямая спина, чужие сапоги, щит на левой.'],
  ['villain', 'Форт', 'Люди Злого. Рубцы, долги и вы над ними. Имя выберете сами.'],
];

/** What is seen behind the last words: from where, how high, and which way. */
export const SIGHTS: Readonly<Record<string, readonly [x: number, z: number, up: number, yaw: number, pitch: number]>> =
  {
    hold: [448.5, 875.5, 2, -0.85, -0.06],
    burnt: [448.5, 875.5, 2, -0.85, -0.06],
    lost: [640, 905, 3, -0.9, 0.02],
    stood: [1151.4, 676, 9, -0.25, -0.1],
    limped: [1170, 722, 2, -0.9, 0.04],
    quiet: [1151.4, 690, 9.2, -1.4, -0.06],
    fell: [1060, 470, 8, 2.62, -0.06],
    expelled: [1100, 724, 1.9, 1.2, 0.04],
    loyal: [1196, 712, 2.2, 1.35, 0.2],
    fear: [1206, 690, 1.8, 1.8, 0.28],
    alone: [262, 296, 3, -0.55, 0.02],
    home: [216, 212, 3.2, 0.7, -0.06],
  };

/** Before a house that is no more, when that is how it ended. */
function ashes({ village, world }: State): readonly [number, number, number, number, number] | null {
  const id = Object.keys(village?.houses ?? {}).find((one) => village!.houses[one]!.burnt && !one.startsWith('nest'));
  if (world?.ending?.id !== 'burnt' || !id) return null;
  const { x, z } = buildingOf(id)!;
  const far = Math.hypot(440 - x, 868 - z) || 1;
  const [dx, dz] = [(440 - x) / far, (868 - z) / far];
  return [x + dx * 14, z + dz * 14, 1.9, Math.atan2(-dx, dz), 0.02];
}

/** Pages over the picture: menus, bags, shops, talks and the map. */
export class Screens {
  private readonly ui: UI;
  private koElement: HTMLElement | undefined;
  private isKo = false;

  constructor(ui: UI) {
    this.ui = ui;
  }

  private button(text: string, act: () => void, small = ''): HTMLButtonElement {
    const button = make('button', 'kvr-btn');
    button.type = 'button';
    button.append(make('span', '', text));
    if (small) button.append(make('small', '', small));
    button.addEventListener('click', act);
    return button;
  }

  // ── Menus ──

  title(isAgain = false): void {
    const { ui } = this;
    const { panels, saves } = ui;
    if (isAgain && !panels.element.querySelector('.kvr-title')) return;
    panels.close();
    const { newest } = saves;
    const body = () => {
      const bar = make('div', 'game-panel-bar kvr-making');
      bar.style.setProperty('--share', `${Math.round(ui.made * 100)}%`);
      const box = make(
        'div',
        'kvr-title',
        make('h1', '', 'КАВРЕЛ'),
        make('p', '', 'Край, где теряют руки и покупают крюки'),
      );
      if (!ui.ready) {
        box.append(bar);
        ui.whenReady(() => bar.remove());
      }
      return box;
    };
    panels.open({
      body,
      escape: 'nothing',
      className: 'kvr-menu',
      actions: [
        ...(newest ? [{ label: `Продолжить: ${newest.name}`, act: () => void ui.loadFrom(newest.slot) }] : []),
        { label: 'Новая игра', stays: true, act: () => this.start() },
        ...(newest ? [{ label: 'Загрузить', stays: true, act: () => this.load() }] : []),
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Клавиши', stays: true, act: () => panels.keys() },
        { label: 'Кто это сделал', stays: true, act: () => this.credits() },
        ...(ui.stage.host.onExit ? [{ label: 'Выйти', act: () => ui.stage.host.onExit?.() }] : []),
      ],
    });
  }

  private credits(): void {
    void this.ui.panels.message(
      'Землю насыпали лопатой: Ф. Грабарь.\nРуки рисовал левша Кунцев, оттого левые лучше.\nУдары ставил человек с синяком, имени не назвал.\nМузыка: А. Струнина, пальцы в бинтах.\nМедведь: сам.\n\nПри создании потеряны один мизинец (найден) и две весны.',
      'Стожар, 1998',
    );
  }

  pause(): void {
    const { ui } = this;
    ui.input.unlockPointer();
    ui.panels.open({
      title: 'Передышка',
      className: `kvr-side-${ui.play!.S.player.team}`,
      escape: () => ui.closeAll(),
      actions: [
        { label: 'Дальше', act: () => ui.closeAll() },
        { label: 'Сохранить', stays: true, act: () => this.save() },
        { label: 'Загрузить', stays: true, act: () => this.load() },
        { label: 'Карта', stays: true, act: () => this.map() },
        { label: 'Дела', stays: true, act: () => this.deeds() },
        { label: 'Настройки', stays: true, act: () => this.options() },
        { label: 'Клавиши', stays: true, act: () => ui.panels.keys() },
        { label: 'В главное меню', act: () => ui.toTitle() },
      ],
    });
  }

  private slots(choose: (slot: number | string) => void, slots: readonly (number | string)[]): Node {
    const { list } = this.ui.saves;
    const rows = slots.map((slot) => {
      const save = list.find((one) => one.slot === slot);
      const button = this.button(
        save?.isDamaged ? 'Не читается' : save?.name || 'Пусто',
        () => choose(slot),
        save?.time ? new Date(save.time).toLocaleString('ru', { dateStyle: 'short', timeStyle: 'short' }) : '',
      );
      if (save?.picture) button.prepend(Object.assign(make('img'), { src: save.picture, alt: '' }));
      return button;
    });
    return make('div', 'game-panel-slots', ...rows);
  }

  private save(): void {
    const { ui } = this;
    const choose = async (slot: number | string) => {
      const why = await ui.saveTo(slot);
      ui.panels.back();
      if (why) void ui.panels.message(why);
      else ui.hud.toast('Сохранено');
    };
    ui.panels.open({
      title: 'Сохранить',
      body: () =>
        this.slots(
          (slot) => void choose(slot),
          Array.from({ length: ui.saves.slots }, (_, slot) => slot),
        ),
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  private load(): void {
    const { ui } = this;
    const slots = ui.saves.list.map(({ slot }) => slot);
    ui.panels.open({
      title: 'Загрузить',
      body: () => (slots.length ? this.slots((slot) => void ui.loadFrom(slot), slots) : make('p', '', 'Пусто')),
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  private options(): void {
    const { ui } = this;
    const rows = settingRows(ui.settings, () => ui.setOption('volume', ui.settings.values.volume));
    const lines = {
      '240': '240 строк',
      '300': '300 строк',
      '480': '480 строк',
      '600': '600 строк',
      '720': '720 строк',
    };
    ui.panels.options('Настройки', [
      rows.level('volume', 'Звук', { to: 100, step: 5 }),
      rows.level('music', 'Музыка', { to: 100, step: 5 }),
      rows.level('mouse', 'Скорость мыши'),
      rows.flag('invert', 'Мышь наоборот'),
      rows.level('brightness', 'Яркость'),
      {
        label: 'Картинка',
        choices: lines,
        get: () => `${ui.settings.values.lines}`,
        set: (value: string) => ui.setOption('lines', Number(value)),
      },
      rows.flag('dither', 'Шестнадцать бит'),
      {
        label: 'Деревья целиком',
        choices: { '50': 'рядом', '90': 'средне', '140': 'далеко' },
        get: () => `${ui.settings.values.treeRadius}`,
        set: (value: string) => ui.setOption('treeRadius', Number(value)),
      },
      {
        label: 'Трава',
        choices: { '0': 'нет', '1': 'редкая', '2': 'густая', '3': 'дальше' },
        get: () => `${ui.settings.values.detail}`,
        set: (value: string) => ui.setOption('detail', Number(value)),
      },
      rows.flag('border', 'Земля за краем'),
    ]);
  }

  // ── A new game ──

  start(): void {
    const { ui } = this;
    ui.panels.open({
      title: 'За кого болит?',
      body: () =>
        make('div', 'kvr-list', ...sides.map(([side, name, about]) => this.button(name, () => this.hero(side), about))),
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  private hero(side: Team): void {
    const { ui } = this;
    const ids = Object.keys(HEROES).filter((id) => HEROES[id]!.kit.side === side);
    let hero = ids.includes(ui.settings.values.hero) ? ui.settings.values.hero : ids[0]!;
    let look: Look = lookOf(heroKit(hero));
    let name = ui.settings.values.villainName || HEROES[hero]!.name;
    const picture = canvas(236, 280);
    const about = make('p');
    const show = () => {
      drawPortrait(picture.getContext('2d')!, heroKit(hero, look));
      about.textContent = HEROES[hero]!.about;
    };
    const next = (change: () => void) => () => {
      change();
      show();
    };
    const hairs = () =>
      hero.endsWith('.f') ? ['braid', 'bun', 'long', 'tail'] : ['short', 'long', 'bald', 'bowl', 'tail', 'crest'];
    const body = () => {
      const field = make('input');
      Object.assign(field, { type: 'text', maxLength: 18, value: name });
      field.addEventListener('input', () => {
        name = field.value.trim();
      });
      const list = make(
        'div',
        'kvr-list',
        ...ids.map((id) =>
          this.button(HEROES[id]!.name, () => {
            hero = id;
            look = lookOf(heroKit(id));
            if (side === 'villain' && !ui.settings.values.villainName) field.value = name = HEROES[id]!.name;
            show();
          }),
        ),
        this.button(
          'Лицо',
          next(() => (look.face = (look.face + 1) % 4)),
        ),
        this.button(
          'Кожа',
          next(() => (look.skin = (look.skin + 1) % skinTones.length)),
        ),
        this.button(
          'Волосы',
          next(() => (look.hair = hairs()[(hairs().indexOf(look.hair) + 1) % hairs().length]!)),
        ),
        this.button(
          'Цвет волос',
          next(() => (look.hairColor = (look.hairColor + 1) % hairColours.length)),
        ),
        this.button(
          'Борода',
          next(() => (look.beard = !look.beard)),
        ),
      );
      show();
      const right = make('div', '', about, list);
      if (side === 'villain') right.prepend(make('label', '', 'Имя ', field));
      const box = make('div', 'kvr-talk', picture, right);
      return box;
    };
    ui.panels.open({
      title: 'Чьё тело?',
      body,
      actions: [
        {
          label: 'Проснуться',
          act: () => {
            if (!ui.ready)
              ui.panels.open({
                title: 'Земля ещё мнётся',
                body: () => make('div', 'game-panel-bar kvr-making'),
                escape: 'nothing',
              });
            ui.startGame({ side, hero, look, name: side === 'villain' ? name || 'Злой' : null });
          },
        },
        { label: 'Назад', act: () => {} },
      ],
    });
    // Whoever is content with this body goes on.
    ui.panels.element.querySelector<HTMLElement>('.game-panel-actions button')?.focus();
  }

  // ── Talks and trade ──

  open(offer: Acts.Offer): void {
    const { ui } = this;
    if (offer.kind === 'talk' || offer.kind === 'captive') this.talk(offer.what as Person);
    else if (offer.kind === 'search') this.search(offer.what as Body);
    else if (offer.kind === 'chest') this.chest(offer.what as string);
    else if (offer.kind === 'road') openRoad(ui, offer.what as RoadAction);
    ui.dirty = true;
  }

  talk(person: Person): void {
    const { ui } = this;
    const play = ui.play!;
    let { text, replies } = speak(play, person);
    person.mv.yaw = Math.atan2(play.S.player.mv.pos[0] - person.mv.pos[0], person.mv.pos[2] - play.S.player.mv.pos[2]);
    const choose = (reply: Reply) => {
      const answer = reply.act(play);
      if (answer.isOver) {
        ui.closeAll();
        return;
      }
      if (answer.opens === 'shop') {
        this.shop(answer.what!, person);
        return;
      }
      if (answer.opens === 'fit') {
        this.fit(person, answer.what!);
        return;
      }
      const again = speak(play, person);
      text = answer.text ?? again.text;
      replies = answer.replies ?? again.replies;
      ui.panels.back();
      show();
    };
    const show = () => {
      const picture = canvas(236, 280);
      drawPortrait(picture.getContext('2d')!, person.kit);
      ui.panels.open({
        className: 'kvr-speech',
        escape: () => ui.closeAll(),
        body: () =>
          make('div', 'kvr-talk', picture, make('div', '', make('h2', '', nameOfPerson(person)), make('p', '', text))),
        actions: replies.map((reply) => ({ label: reply.say, stays: true, act: () => choose(reply) })),
      });
    };
    show();
  }

  shop(shop: string, person: Person): void {
    const { ui } = this;
    const play = ui.play!;
    const { name, greets } = SHOPS[shop]!;
    let note = greets;
    const body = () => {
      const { S } = play;
      const { sells, buys } = Econ.offers(S, S.player.bag, shop);
      const deal = (how: 'buy' | 'sell', id: string) => () => {
        note = Acts.trade(play, how, shop, id);
        ui.hearNow();
        redraw();
      };
      const about = (id: string) => ITEMS[id]?.about ?? '';
      const row = (id: string, text: string, price: string, act: () => void) =>
        Object.assign(this.button(text, act, price), { title: about(id) });
      return make(
        'div',
        '',
        make('p', 'kvr-note', note),
        make(
          'div',
          'kvr-columns',
          make(
            'div',
            '',
            make('h3', '', 'Купить'),
            make(
              'div',
              'kvr-list',
              ...sells.map(({ id, price, lot }) =>
                row(id, `${nameOfItem(id)}${lot > 1 ? ` ×${lot}` : ''}`, `${price} сер.`, deal('buy', id)),
              ),
            ),
          ),
          make(
            'div',
            '',
            make('h3', '', `Продать · у вас ${Econ.amount(S.player.bag, 'silver')} сер.`),
            make(
              'div',
              'kvr-list',
              ...buys.map(({ id, n, price, lot }) =>
                row(id, `${nameOfItem(id)} (${n})`, `${price} за ${lot}`, deal('sell', id)),
              ),
            ),
          ),
        ),
      );
    };
    const panel = {
      title: name,
      body,
      escape: () => this.back(person),
      actions: [{ label: 'Назад', stays: true, act: () => this.back(person) }],
    };
    const redraw = () => {
      ui.panels.back();
      ui.panels.open(panel);
    };
    ui.panels.open(panel);
  }

  private back(person: Person): void {
    this.ui.fitting = null;
    this.ui.panels.close();
    this.talk(person);
  }

  /** Which stump, which thing, and the story that comes with it. */
  fit(keeper: Person, shop: string, words = '«Сядь. Покажи, где кончаешься.»'): void {
    const { ui } = this;
    const play = ui.play!;
    ui.fitting = Acts.sitToFit(play, keeper, shop);
    const { player } = play.S;
    ui.yaw = player.mv.yaw;
    const names: Readonly<Record<Econ.FitPlace, string>> = {
      lFore: 'Левая рука',
      rFore: 'Правая рука',
      lShin: 'Левая нога',
      rShin: 'Правая нога',
      'eye.l': 'Левый глаз',
      'eye.r': 'Правый глаз',
    };
    let note = words;
    ui.fitting.place = Econ.stumps(player)[0] ?? null;
    const body = () => {
      const fitting = ui.fitting!;
      const doll = canvas(64, 96);
      drawDoll(doll.getContext('2d')!, player.kit, player.fight.life);
      const places = Econ.stumps(player).map((place) =>
        this.button(`${place === fitting.place ? '● ' : ''}${names[place]}`, () => {
          fitting.place = place;
          redraw();
        }),
      );
      const options = fitting.place ? Econ.fitOptions(play.S, player, fitting.place, shop) : [];
      const rows = options.map(({ id, name, gives, lacks, how, price, can, why }) => {
        const button = this.button(
          name,
          () => {
            const done = Acts.fitPros(play, fitting, id, how);
            note = `${done}\n${FIT_STORIES[id] ?? ''}`;
            ui.hearNow();
            redraw();
          },
          why || (price ? `${price} сер.` : 'даром'),
        );
        button.disabled = !can;
        return make('div', '', button, make('small', 'kvr-note', `${gives}. ${lacks}.`));
      });
      return make(
        'div',
        '',
        make('p', 'kvr-note', note),
        make('div', 'kvr-bag', make('div', '', doll, ...places), make('div', 'kvr-list', ...rows)),
      );
    };
    const panel = {
      title: 'Мастерская Шарнира',
      className: 'kvr-fitting',
      body,
      escape: () => this.back(keeper),
      actions: [{ label: 'Встать', stays: true, act: () => this.back(keeper) }],
    };
    const redraw = () => {
      ui.panels.back();
      ui.panels.open(panel);
    };
    ui.panels.open(panel);
  }

  search(body: Body): void {
    const { ui } = this;
    const play = ui.play!;
    const list = () => {
      const found = belongings(body, play.S);
      const rows = found.map(({ key, id, n }) =>
        this.button(`${nameOfItem(id)}${n > 1 ? ` ×${n}` : ''}`, () => {
          Acts.takeItem(play, body, key);
          redraw();
        }),
      );
      return found.length ? make('div', 'kvr-list', ...rows) : make('p', '', 'Карманы пусты, подкладка тоже.');
    };
    const panel = {
      title: nameOf(body),
      body: list,
      escape: () => ui.closeAll(),
      actions: [
        {
          label: 'Взять всё',
          act: () => {
            for (const { key } of belongings(body, play.S))
              if (!key.startsWith('pros:')) Acts.takeItem(play, body, key, true);
            play.toast('Взято всё, что снимается');
            ui.closeAll();
          },
        },
        { label: 'Закрыть', act: () => ui.closeAll() },
      ],
    };
    const redraw = () => {
      ui.panels.back();
      ui.panels.open(panel);
    };
    ui.panels.open(panel);
  }

  private chest(building: string): void {
    const { ui } = this;
    const { S } = ui.play!;
    const chest = (Econ.state(S).chests[building] ??= []);
    const { bag } = S.player;
    const move = (from: typeof bag, to: typeof bag, id: string) => () => {
      const n = Econ.amount(from, id);
      Econ.drop(from, id, n);
      stash(to, id, n);
      redraw();
    };
    const column = (name: string, from: typeof bag, to: typeof bag) =>
      make(
        'div',
        '',
        make('h3', '', name),
        make('div', 'kvr-list', ...from.map(({ id, n }) => this.button(`${nameOfItem(id)} ×${n}`, move(from, to, id)))),
      );
    const panel = {
      title: 'Сундук',
      body: () => make('div', 'kvr-columns', column('Сумка', bag, chest), column('Сундук', chest, bag)),
      escape: () => ui.closeAll(),
      actions: [{ label: 'Закрыть', act: () => ui.closeAll() }],
    };
    const redraw = () => {
      ui.panels.back();
      ui.panels.open(panel);
    };
    ui.panels.open(panel);
  }

  // ── What one carries, owes and knows ──

  bag(): void {
    const { ui } = this;
    const play = ui.play!;
    let note = '';
    const body = () => {
      const { player, standing } = play.S;
      const doll = canvas(64, 96);
      drawDoll(doll.getContext('2d')!, player.kit, player.fight.life);
      const weight = player.bag.reduce((sum, { id, n }) => sum + (ITEMS[id]?.kg ?? 0) * n, 0);
      const rows = player.bag.map(({ id, n }) =>
        Object.assign(
          this.button(
            `${nameOfItem(id)}${n > 1 ? ` ×${n}` : ''}`,
            () => {
              note = Acts.useItem(play, id) || note;
              ui.hearNow();
              redraw();
            },
            `${Acts.comma((ITEMS[id]?.kg ?? 0) * n)} кг`,
          ),
          { title: ITEMS[id]?.about ?? '' },
        ),
      );
      const { arms, legs } = limbs(player.kit);
      const words: Readonly<Record<string, string>> = {
        own: 'своя',
        fresh: 'нет, кровь',
        bandaged: 'нет, в бинтах',
        healed: 'нет',
        shoulder: 'нет по плечо',
        iron: 'железная',
        hook: 'крюк',
        carved: 'резная',
        peg: 'деревяшка',
        willow: 'ивовая',
        hinge: 'шарнирная',
      };
      const facts = [
        `Рука левая: ${words[arms.l]}`,
        `Рука правая: ${words[arms.r]}`,
        `Нога левая: ${words[legs.l]}`,
        `Нога правая: ${words[legs.r]}`,
        `В руке: ${weaponOf(player.fight.weapon).name.toLowerCase()}${player.fight.shield ? ', щит' : ''}`,
        `Ноша: ${Acts.comma(weight)} кг`,
        player.team === 'elf'
          ? `Уважение: ${standing.respect}`
          : player.team === 'guard'
            ? `Служба: ${standing.service}`
            : `Верность: ${standing.loyalty}`,
        caps(player.kit).stand ? '' : 'Ноги не несут',
      ].filter(Boolean);
      return make(
        'div',
        'kvr-bag',
        make('div', '', doll, ...facts.map((fact) => make('div', '', fact))),
        make(
          'div',
          '',
          make('p', 'kvr-note', note || 'Щелчок: съесть, надеть, взять в руку.'),
          make('div', 'kvr-list', ...rows),
        ),
      );
    };
    const panel = {
      title: 'Сумка и тело',
      body,
      escape: () => ui.closeAll(),
      actions: [{ label: 'Закрыть', act: () => ui.closeAll() }],
    };
    const redraw = () => {
      ui.panels.back();
      ui.panels.open(panel);
    };
    ui.panels.open(panel);
  }

  map(): void {
    const { ui } = this;
    const { S, W } = ui.play!;
    const picture = canvas(768, 768);
    drawMap(picture, S, W.terrain, goalSpot(ui.play!));
    ui.panels.open({
      title: `${Acts.placeName(S, W.terrain, S.player.mv.pos)}`,
      className: 'kvr-map',
      body: () => picture,
      actions: [{ label: 'Закрыть', act: () => this.leave() }],
      escape: () => this.leave(),
    });
  }

  /** Back to whatever lay below, or into the game. */
  private leave(): void {
    const { ui } = this;
    if (!ui.panels.isOpen) ui.lock();
  }

  deeds(): void {
    const { ui } = this;
    const { S } = ui.play!;
    const open = openErrands(S);
    const done = Object.values(S.tale.errands).filter(({ state }) => state === 'done').length;
    const seen = SPOTS.filter(({ id }) => S.visited.includes(id)).length;
    const body = () =>
      make(
        'div',
        'kvr-list',
        ...this.dispatches(),
        ...(open.length
          ? open.map(({ text }) => make('p', '', text))
          : [make('p', '', 'Городу вы ничего не обещали. Спина лёгкая.')]),
        make('p', 'kvr-note', `Сделано дел: ${done}. Видано мест: ${seen} из ${SPOTS.length}.`),
        ...ui.duels.slice(-4).map(({ line }) => make('p', 'kvr-note', line)),
      );
    ui.panels.open({
      title: 'Дела',
      body,
      actions: [{ label: 'Закрыть', act: () => this.leave() }],
      escape: () => this.leave(),
    });
  }

  /** What the day asks, and what was heard of the war. */
  private dispatches(): Node[] {
    const { S } = this.ui.play!;
    const own = reportsOf(S).filter(({ side }) => side === 'all' || side === S.player.team);
    const now = goalLine(this.ui.play!);
    return [
      ...(now ? [make('p', '', now)] : []),
      ...openDeeds(S)
        .filter(({ text }) => !now?.startsWith(text))
        .map(({ text }) => make('p', '', text)),
      ...openDeeds(S).map(({ ask }) => make('p', 'kvr-note', ask)),
      ...(own.length ? [make('h3', '', 'Слышно')] : []),
      ...own
        .slice(-8)
        .toReversed()
        .map(({ day, text }) => make('p', 'kvr-note', `день ${day}. ${text}`)),
    ];
  }

  // ── Defeat ──

  ko(isAlive: boolean): void {
    this.koElement?.remove();
    const line = make('p');
    line.append(
      isAlive ? 'Если в 30 шагах есть свой, он перевяжет и вынесет. Осталось ' : 'Сердце стучало честно. ',
      make('b', '', isAlive ? '20' : ''),
      isAlive ? ' с.' : '',
    );
    this.koElement = make(
      'div',
      'kvr-ko',
      make('h2', '', isAlive ? 'Вы без сознания' : 'Вы мертвы'),
      line,
      make('p', 'kvr-help'),
    );
    this.isKo = true;
    this.ui.hud.element.append(this.koElement);
  }

  koTick(left: number, isStable: boolean): void {
    const { koElement, ui } = this;
    if (!koElement) return;
    const line = koElement.querySelector('p')!;
    if (isStable) line.textContent = 'Вас перевязали. Кровь остановлена.';
    else {
      const number = line.querySelector('b');
      const text = `${Math.ceil(left)}`;
      if (number && number.textContent !== text && left > 0) number.textContent = text;
    }
    const helper = ui.play!.near.find(({ brain }) => brain?.plan === 'help' && brain.bodyId === 0);
    const text = helper ? `${helper.name} бежит к вам` : '';
    const help = koElement.querySelector('.kvr-help')!;
    if (help.textContent !== text) help.textContent = text;
  }

  wake(): void {
    this.koElement?.remove();
    this.koElement = undefined;
    this.isKo = false;
  }

  rescued(event: GameEvent): void {
    const { ui } = this;
    const play = ui.play!;
    const from = Acts.placeName(play.S, play.W.terrain, play.S.player.mv.pos);
    const healer = (event.healer as (typeof HEALERS)[string] | undefined) ?? HEALERS.town!;
    Acts.rescue(play, healer);
    this.wake();
    ui.yaw = play.S.player.mv.yaw;
    ui.track();
    const lines = [`Вас вынес: ${event.by}`, `Откуда: ${from}`, `Куда: ${healer.name}, ${healer.place}`, 'Прошло: 6 ч'];
    if (event.isFirst)
      lines.push(
        `Костыль взял ${event.paid ? `${event.paid} сер.` : 'честное слово'} и показал, откуда бил: оттуда, где была дубина. Туда и ставьте клинок`,
      );
    ui.panels.open({
      title: 'Живы',
      body: () =>
        make(
          'div',
          '',
          ...lines.map((line) => make('p', '', line)),
          make('p', 'kvr-note', '«Дышишь. Что осталось, то твоё. Что не осталось, у Шарнира.»'),
        ),
      escape: () => ui.closeAll(),
      actions: [{ label: 'Встать', act: () => ui.closeAll() }],
    });
  }

  dead(): void {
    const { ui } = this;
    if (!this.isKo || ui.panels.isOpen) return;
    const { newest } = ui.saves;
    const hero = ui.play!.S.player.kit.hero ?? ui.settings.values.hero;
    ui.panels.open({
      title: 'Здесь вы кончились',
      body: () =>
        make(
          'p',
          '',
          'Вороны уже считают круги. Можно вернуться к последней записи. Можно встать целым, где упали, и пусть молчат, кто видел.',
        ),
      escape: 'nothing',
      actions: [
        ...(newest
          ? [
              {
                label: `Вернуться: ${newest.name}`,
                act: () => {
                  this.wake();
                  void ui.loadFrom(newest.slot);
                },
              },
            ]
          : []),
        {
          label: 'Встать',
          act: () => {
            this.wake();
            Acts.rise(ui.play!, hero);
            ui.closeAll();
          },
        },
        {
          label: 'В главное меню',
          act: () => {
            this.wake();
            ui.toTitle();
          },
        },
      ],
    });
  }

  /** How a campaign has ended: its own module tells it. */
  ending(): void {
    const { ui } = this;
    const { ending } = ui.play!.S.world ?? {};
    ui.input.unlockPointer();
    const restore = ui.lookFrom(ashes(ui.play!.S) ?? SIGHTS[ending?.id ?? ''] ?? SIGHTS.quiet!);
    const leave = (act: () => void) => () => {
      restore();
      act();
    };
    ui.panels.open({
      className: 'kvr-ending',
      title: ending?.title ?? 'Две недели прошли',
      body: () => make('div', '', ...(ending?.text ?? '').split('\n').map((line) => make('p', '', line))),
      escape: leave(() => ui.closeAll()),
      actions: [
        { label: 'Жить дальше', act: leave(() => ui.closeAll()) },
        { label: 'В главное меню', act: leave(() => ui.toTitle()) },
      ],
    });
  }

  outcome(win: boolean, line: string): void {
    const { ui } = this;
    ui.panels.open({
      title: win ? 'Устояли' : 'Легли',
      body: line,
      escape: () => ui.closeAll(),
      actions: [{ label: 'Дальше', act: () => ui.closeAll() }],
    });
  }
}

const nameOfPerson = (person: Person): string => person.name ?? 'Человек';
