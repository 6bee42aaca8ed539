import type { Panel, PanelAction } from '#kits/games/panels.ts';
import { make } from '#lib/make.ts';
import { reveal } from '../minds/spies.ts';
import { rob } from '../minds/wagons.ts';
import { HALF } from '../places/map.ts';
import type { Container, Use } from '../places/records.ts';
import { addGold, consume, count, equip, isWorn, pickUp, take, unequip } from '../rules/bag.ts';
import { canTravel, travel } from '../rules/days.ts';
import type { Game } from '../rules/game.ts';
import { hostile } from '../rules/hostility.ts';
import { goldText, ITEMS, WEAPONS } from '../rules/items.ts';
import type { Actor, Target, Wagon } from '../rules/records.ts';
import { FACTION_NAMES, KINDS, SHOPS, SKILLS } from '../rules/tables.ts';
import {
  buy,
  buyHouse,
  buyPrice,
  fitPros,
  healCost,
  lootList,
  moodOf,
  putInto,
  recruit,
  rest,
  sell,
  sellPrice,
  serviceHeal,
  shopBuys,
  sleepAt,
  takeLine,
  tryHaggle,
} from '../rules/trade.ts';
import { resolveArrest } from '../story/discipline.ts';
import { lines } from '../story/guests.ts';
import { answersOf, greeting } from '../story/meetings.ts';
import { BOARD, CHRONICLE, LETTER, OTHERS, PAPERS, PEOPLE, SIGNATURE } from '../story/people.ts';
import { accept, complete, cur, giverOf, goalText, list, marker } from '../story/quests.ts';
import type { UI } from './ui.ts';

const bad = '#ff8060';
type Source = Actor | Container | Wagon['cargo'];
interface Choice {
  label: string;
  act(): void;
}

const paper = (text: string): HTMLElement =>
  make('div', 'twn-paper', ...text.split('\n\n').map((paragraph) => make('p', '', paragraph)));
const button = (label: string, act: () => void, className = ''): HTMLButtonElement => {
  const one = make('button', className, label);
  one.type = 'button';
  one.addEventListener('click', act);
  return one;
};

const moodLines: Readonly<Record<string, string>> = {
  merry: 'Сегодня весело! Платим щедро!',
  usual: 'Обычный день! Цены тоже обычные!',
  grumpy: 'Не в духе! Скупка дешевле, зато ворчание бесплатно!',
  sleepy: 'Зевает! Можно торговаться шёпотом!',
};

/** The windows over the game: talk, bags, chests, counters, notes. */
export class Screens {
  readonly ui: UI;

  constructor(ui: UI) {
    this.ui = ui;
  }

  get g(): Game {
    return this.ui.game!;
  }

  open(
    title: string | null,
    body: Panel['body'],
    {
      cls = '',
      actions,
      escape,
      isRow,
    }: { cls?: string; actions?: Panel['actions']; escape?: Panel['escape']; isRow?: boolean } = {},
  ): void {
    this.ui.panels.open({
      ...(title !== null && { title }),
      ...(body && { body }),
      className: `twn ${cls}`,
      actions: actions ?? [{ label: 'Закрыть', act: () => {} }],
      ...(escape && { escape }),
      ...(isRow && { isRow }),
    });
  }

  close(): void {
    this.ui.panels.close();
  }

  note(title: string, text: string): void {
    if (!text) return;
    this.ui.audio.play('note');
    this.open(title || 'Записка', () => paper(this.ui.withKeys(text)), {
      cls: 'twn-note',
      actions: [{ label: 'Ясно', act: () => {} }],
    });
  }

  letter(): void {
    const body = () =>
      make('div', 'twn-paper', ...[...paper(LETTER).childNodes], make('p', 'twn-signature', SIGNATURE));
    this.open('Письмо, с которого всё началось', body, {
      cls: 'twn-note',
      actions: [{ label: 'Назад', act: () => {} }],
    });
  }

  interact(t: Target | undefined): void {
    const { g, ui } = this;
    if (!t) return;
    if (t.kind === 'talk') {
      if (hostile(g, t.obj, g.player) && t.obj.aware.get(g.player.id)?.known)
        g.msg(`${t.obj.name} не станет с вами разговаривать.`, bad);
      else this.talk(t.obj);
    } else if (t.kind === 'corpse') this.loot(t.obj, `Тело: ${t.obj.quad ? t.obj.title : t.obj.name}`);
    else if (t.kind === 'container') {
      ui.audio.play('chest');
      t.obj.open = true;
      this.loot(t.obj, t.obj.name);
    } else if (t.kind === 'wagon')
      this.loot(t.obj.cargo, t.obj.robbed ? `${t.obj.name} (разграблен)` : t.obj.name, t.obj);
    else if (t.kind === 'drop') {
      pickUp(g, g.player, t.obj);
      ui.audio.play('pick');
    } else if (t.kind === 'sign') {
      g.msg(t.obj.text, '#f4dca0');
      ui.audio.play('page');
    } else if (t.kind === 'use') this.useThing(t.obj);
  }

  equip(id: string): void {
    if (equip(this.g, this.g.player, id)) this.ui.audio.play('equip');
  }

  // ── Talking ──

  talk(a: Actor): void {
    const { g, ui } = this;
    ui.speaker = a;
    a.want = { x: 0, z: 0 };
    const person = PEOPLE[a.kind] ?? OTHERS[a.fac] ?? OTHERS.folk!;
    this.say(a, greeting(g, a) ?? person.hello[Math.floor(g.tick / 7) % person.hello.length]!);
  }

  /** What was said, and what one can say to it; each answer leads back here. */
  private say(a: Actor, text: string): void {
    const { ui } = this;
    ui.audio.play(a.look.isWoman ? 'voice_w' : 'voice_m');
    this.close();
    ui.speaker = a;
    const actions = [...this.choices(a), { label: 'Бывайте!', act: () => {} }].map(
      ({ label, act }): PanelAction => ({ label, act }),
    );
    const title = a.name === a.title ? a.name : `${a.name}, ${a.title.toLowerCase()}`;
    this.open(
      title,
      () => make('div', 'twn-said', ...text.split('\n\n').map((paragraph) => make('p', '', paragraph))),
      { cls: 'twn-talk', actions },
    );
  }

  private choices(a: Actor): Choice[] {
    const { g } = this;
    const { quest, player } = g;
    const order = cur(g);
    const list: Choice[] = [];
    const answer = (label: string, reply: () => string) => list.push({ label, act: () => this.say(a, reply()) });
    for (const { ask, reply, act } of answersOf(g, a))
      answer(ask, () => {
        act?.();
        return reply;
      });
    if (a.tags.has('meet')) return list; // He has a story of his own, and sells nothing.
    if (giverOf(g) === a && order) {
      if (quest.state === 'done') answer('Приказ выполнен!', () => complete(g) ?? '');
      if (quest.state === 'offer') answer(`Какой приказ? «${order.title}»`, () => accept(g));
    }
    if (quest.state === 'active')
      for (const { ask, reply, act } of order?.talk?.(g, quest, a) ?? [])
        answer(ask, () => {
          act?.();
          return reply;
        });
    if (g.pf === 'emp' && a.kind === 'spy' && !a.revealed && !a.tags.has('q_townspy'))
      answer('Капюшон снять! Уши показать!', () => {
        reveal(g, a, player);
        addGold(g, player, 15);
        return 'Это не уши! Это характер! Прощайте!';
      });
    if (a.ai.follow === player.id) {
      const holds = a.ai.order === 'hold';
      answer(holds ? 'За мной!' : 'Стой здесь!', () => {
        Object.assign(a.ai, holds ? { order: 'follow' } : { order: 'hold', holdAt: { x: a.x, z: a.z } });
        return holds ? 'Иду! Шаг в шаг! Мой больше!' : 'Стою! Как дерево! Без листьев!';
      });
    }
    const { shop } = KINDS[a.kind]!;
    if (shop) list.push({ label: 'Показывайте товар!', act: () => this.shop(shop) });
    if (shop && SHOPS[shop]!.heals)
      answer(`Лечите! ${healCost(g, shop) ? goldText(healCost(g, shop)) : 'Даром!'}`, () =>
        serviceHeal(g, shop) === 'ok'
          ? 'Готово! Как новый! Почти как вы!'
          : 'Денег нет? Тогда дышите ровнее! Это даром!',
      );
    if (a.kind === 'innkeeper')
      answer('Комнату на ночь! 8 зол.', () => (player.gold < 8 ? 'Восемь монет! Сны отдельно!' : this.room()));
    if (a.kind === 'trader' && !g.flags.house)
      answer(
        'Дом продаётся? 1500 зол.',
        () =>
          ({
            ok: 'Ключ! Дверь! Крыша где-то там! Поздравляю!',
            gold: 'Дом подождёт! Крыша не обещает!',
            have: 'Уже ваш!',
          })[buyHouse(g)],
      );
    if (a.kind === 'herald' && g.pf === 'evil')
      answer(
        'Людей мне! 60 зол.',
        () =>
          ({
            ok: 'ЗАПИСАН! Ой! Записан! Он во дворе, машет!',
            gold: 'Зло нынче платное! Шестьдесят!',
            no: 'Чужим не выдаём!',
          })[recruit(g)],
      );
    const person = PEOPLE[a.kind] ?? OTHERS[a.fac] ?? OTHERS.folk!;
    for (const [ask, reply] of person.asks)
      answer(ask, () => {
        g.emit('talk', { id: a.id, topic: ask });
        return reply;
      });
    return list;
  }

  private room(): string {
    const { g } = this;
    if (rest(g) === 'danger') return 'С врагами не ложимся! Сначала врагов уложить!';
    addGold(g, g.player, -8);
    return 'Утро! Завтрак был! Кто не успел, тому рассказ про завтрак!';
  }

  // ── Counters, chests and bags ──

  /** A list that stays open while one takes and puts; after each deed it is built anew. */
  private live(title: string, build: (again: () => void) => Node[], cls: string, actions?: PanelAction[]): void {
    const body = () => {
      const box = make('div', 'twn-live');
      const again = () => {
        const places = [...box.querySelectorAll('button')];
        const at = places.indexOf(document.activeElement as HTMLButtonElement);
        box.replaceChildren(...build(again));
        const fresh = [...box.querySelectorAll('button')];
        if (at >= 0) fresh[Math.min(at, fresh.length - 1)]?.focus();
      };
      box.append(...build(again));
      return box;
    };
    this.open(title, body, { cls, ...(actions && { actions }) });
  }

  private row(id: string, more: string, act: () => void, n = 1): HTMLButtonElement {
    const item = ITEMS[id];
    const one = button('', act, 'twn-row');
    one.append(
      make('b', '', `${item?.name ?? id}${n > 1 ? ` × ${n}` : ''}`),
      make('span', 'twn-price', more),
      make('small', '', item?.cry ?? ''),
    );
    return one;
  }

  shop(shopId: string): void {
    const { g, ui } = this;
    const { name, stock } = SHOPS[shopId]!;
    const build = (again: () => void): Node[] => {
      const { player } = g;
      const mine = player.inv.filter(
        ({ id }) =>
          shopBuys(shopId, id) && sellPrice(g, shopId, id) > 0 && !(isWorn(player, id) && count(player, id) === 1),
      );
      const haggled = g.haggle[shopId];
      const deal = button(
        haggled === 'ok'
          ? 'Сторговались! До завтра!'
          : haggled === 'fail'
            ? 'Обиделись! До завтра!'
            : 'Торговаться! Громко!',
        () => {
          ui.audio.play(tryHaggle(g, shopId) === 'ok' ? 'coins' : 'bad');
          again();
        },
      );
      deal.disabled = haggled !== undefined;
      return [
        make('p', 'twn-purse', `${moodLines[moodOf(g, shopId)]} У вас ${goldText(player.gold)}`),
        deal,
        make(
          'div',
          'twn-columns',
          make(
            'div',
            '',
            make('h3', '', 'Берите!'),
            ...stock.map((id) =>
              this.row(
                id,
                goldText(buyPrice(g, shopId, id)),
                () => {
                  if (buy(g, shopId, id) === 'gold') ui.audio.play('bad');
                  again();
                },
                id === 'arrows' ? 10 : 1,
              ),
            ),
          ),
          make(
            'div',
            '',
            make('h3', '', 'Возьмём!'),
            ...(mine.length
              ? mine.map(({ id, n }) =>
                  this.row(
                    id,
                    goldText(sellPrice(g, shopId, id) * (id === 'arrows' ? Math.min(10, n) : 1)),
                    () => {
                      sell(g, shopId, id);
                      again();
                    },
                    n,
                  ),
                )
              : [make('p', '', 'Такого не носим! Пока!')]),
          ),
        ),
      ];
    };
    this.live(name, build, 'twn-wide');
  }

  loot(source: Source, title: string, wagon?: Wagon): void {
    const { g, ui } = this;
    const isChest = 'open' in source;
    const touch = () => {
      if (wagon) rob(g, wagon);
      if (isChest && source.fac && source.fac !== 'player' && source.fac !== g.pf) this.steal(source);
    };
    const takeAll = () => {
      if (lootList(source).length === 0) return;
      touch();
      for (const { id } of lootList(source)) takeLine(g, source, id, isChest ? 'container' : 'corpse');
      ui.audio.play('pick');
    };
    const build = (again: () => void): Node[] => {
      const lines = lootList(source);
      const owner =
        isChest && source.fac && source.fac !== 'player' && source.fac !== g.pf
          ? `Хозяева: ${FACTION_NAMES[source.fac as 'folk'] ?? ''}. Могут заметить!`
          : '';
      const rows = lines.map(({ id, n }) =>
        this.row(id, id === 'gold' ? '' : n > 1 ? `${n}` : '', () => {
          touch();
          takeLine(g, source, id, isChest ? 'container' : 'corpse');
          ui.audio.play(id === 'gold' ? 'coins' : 'pick');
          again();
        }),
      );
      rows.forEach((row, at) => {
        row.querySelector('b')!.textContent = lines[at]!.name;
      });
      const isOwn = isChest && (source.fac === 'player' || source.fac === g.pf || source.fac === null);
      const mine = isOwn ? g.player.inv.filter(({ id }) => !isWorn(g.player, id)) : [];
      const all = button('Взять всё!', () => {
        takeAll();
        this.close();
      });
      const left = make(
        'div',
        '',
        ...(rows.length > 1 ? [all] : []),
        ...(owner ? [make('p', 'twn-owner', owner)] : []),
        ...(rows.length ? rows : [make('p', '', 'Пусто! Чисто! Обидно!')]),
      );
      if (!isOwn) return [left];
      const right = make(
        'div',
        '',
        make('h3', '', 'Положить'),
        ...mine.map(({ id, n }) =>
          this.row(id, `${n}`, () => {
            putInto(source, g.player, id);
            again();
          }),
        ),
      );
      return [make('div', 'twn-columns', left, right)];
    };
    this.live(title, build, 'twn-wide');
  }

  private steal(chest: Container): void {
    const { g } = this;
    const fac = chest.fac as 'folk';
    const seen = g.actors.find(
      (a) =>
        !a.dead &&
        !a.player &&
        a.fac === fac &&
        !a.quad &&
        (a.dist2p ?? 1e9) < 14 ** 2 &&
        g.world.sightClear(a.x, a.y + 1.6, a.z, g.player.x, g.player.y + 1.2, g.player.z),
    );
    chest.fac = null;
    if (!seen) return;
    g.rep[fac] -= 5;
    g.cry(seen, 'help');
    g.msg('Заметили! Уже рассказывают!', bad);
  }

  bag(): void {
    const { g, ui } = this;
    const build = (again: () => void): Node[] => {
      const { player } = g;
      const rows = player.inv
        .filter(({ id }) => ITEMS[id])
        .toSorted((one, other) => ITEMS[one.id]!.type.localeCompare(ITEMS[other.id]!.type))
        .map(({ id, n }) => {
          const item = ITEMS[id]!;
          const isOn = isWorn(player, id);
          const what = isOn
            ? 'надето'
            : WEAPONS[id]
              ? `урон ${WEAPONS[id].dmg}`
              : item.armor
                ? `защита ${Math.round(item.armor * 100)} %`
                : item.heal
                  ? `лечит ${item.heal}`
                  : '';
          const row = this.row(
            id,
            what,
            () => {
              if (PAPERS[id]) {
                this.close();
                this.note(item.name, PAPERS[id]);
                return;
              }
              if (item.heal) {
                if (consume(g, player, id)) this.close();
                return;
              }
              if (item.type === 'pros' && !fitPros(g, id)) g.msg('Прикручивать некуда! Радуйтесь!', '#e0a080');
              if (isOn) unequip(player, id);
              else this.equip(id);
              again();
            },
            n,
          );
          row.classList.toggle('is-on', isOn);
          return row;
        });
      const skills = Object.entries(SKILLS).map(([id, name]) => make('p', '', `${name}: ${player.skills[id] ?? 0}`));
      const reps = (['elf', 'emp', 'evil', 'folk'] as const).map((fac) =>
        make('p', '', `${FACTION_NAMES[fac]}: ${Math.round(g.rep[fac])}`),
      );
      const about = make(
        'div',
        'twn-about',
        make('h3', '', player.name),
        make('p', '', goldText(player.gold)),
        make('h3', '', 'Навыки'),
        ...skills,
        make('h3', '', 'Что о вас кричат'),
        ...reps,
        ...(g.pf === 'emp' ? [make('p', '', `Выговоров: ${g.reprimands} из 3`)] : []),
      );
      return [make('div', 'twn-columns', make('div', '', ...rows), about)];
    };
    ui.audio.play('page');
    this.live('Сумка', build, 'twn-wide');
  }

  // ── The map ──

  map(): void {
    const { g, ui } = this;
    ui.audio.play('page');
    const body = () => {
      const box = make('div', 'twn-map');
      const picture = make('canvas');
      Object.assign(picture, { width: 560, height: 560 });
      this.paintMap(picture);
      box.append(picture);
      for (const [id, { x, z, name }] of Object.entries(g.world.places)) {
        if (!g.flags.seen[id]) continue;
        const place = button(
          name,
          () => this.ride(id),
          ['corner', 'lookout', 'farm', 'upper'].includes(id) ? 'is-above' : '',
        );
        place.style.left = `${((x + HALF) / 12).toFixed(1)}%`;
        place.style.top = `${((z + HALF) / 12).toFixed(1)}%`;
        box.append(place);
      }
      return box;
    };
    this.open('Долина', body, { cls: 'twn-wide twn-mapped' });
  }

  private paintMap(picture: HTMLCanvasElement): void {
    const { g, ui } = this;
    const pen = picture.getContext('2d')!;
    const size = picture.width;
    const scale = size / (2 * HALF);
    pen.fillStyle = '#d8c89a';
    pen.fillRect(0, 0, size, size);
    if (ui.renderer?.chart) {
      pen.globalAlpha = 0.72;
      pen.drawImage(ui.renderer.chart, 0, 0, size, size);
      pen.globalAlpha = 1;
    }
    pen.fillStyle = 'rgba(216, 190, 130, 0.3)';
    pen.fillRect(0, 0, size, size);
    pen.setTransform(scale, 0, 0, scale, size / 2, size / 2);
    pen.fillStyle = '#5c8ca8';
    pen.beginPath();
    pen.arc(g.world.lake.x, g.world.lake.z, g.world.lake.r, 0, 7);
    pen.fill();
    pen.strokeStyle = '#6a4222';
    pen.lineWidth = 6;
    pen.lineJoin = 'round';
    for (const { dense } of Object.values(g.world.roadPaths)) {
      pen.beginPath();
      for (const [x, z] of dense) pen.lineTo(x, z);
      pen.stroke();
    }
    const dot = (x: number, z: number, r: number, colour: string) => {
      pen.fillStyle = colour;
      pen.beginPath();
      pen.arc(x, z, r, 0, 7);
      pen.fill();
    };
    for (const w of g.wagons) if (w.fac === g.pf && !w.gone) dot(w.x, w.z, 8, '#3a5a90');
    const to = marker(g);
    if (to) {
      dot(to.x, to.z, 17, 'rgba(255, 180, 40, 0.5)');
      dot(to.x, to.z, 9, '#e08010');
    }
    const { x, z, yaw } = g.player;
    pen.save();
    pen.translate(x, z);
    pen.rotate(yaw);
    pen.fillStyle = '#b02020';
    pen.strokeStyle = '#fff4d8';
    pen.lineWidth = 4;
    pen.beginPath();
    for (const [px, pz] of [
      [0, -22],
      [13, 15],
      [0, 8],
      [-13, 15],
    ] as const)
      pen.lineTo(px, pz);
    pen.closePath();
    pen.stroke();
    pen.fill();
    pen.restore();
  }

  private ride(id: string): void {
    const { g, ui } = this;
    const answer = travel(g, id);
    if (answer === 'ok') {
      this.close();
      ui.yaw = g.player.yaw;
      g.msg(`${g.world.places[id]!.name}! Приехали! Выходите!`, '#c0d8ff');
    } else g.msg(answer === 'bleed' ? 'С кровью не возят! Перевяжитесь!' : 'Враги рядом! Возница передумал!', bad);
    if (canTravel(g) !== 'ok') this.close();
  }

  orders(): void {
    const { g } = this;
    const done = list(g)
      .slice(0, g.quest.step)
      .map(({ title }) => make('p', 'twn-done', `✓ ${title}`));
    const order = cur(g);
    const now = order
      ? [
          make('h3', '', order.title),
          make('p', '', this.ui.withKeys(goalText(g))),
          ...(g.quest.state === 'active' ? [paper(order.offer)] : []),
        ]
      : [make('p', '', goalText(g))];
    this.open('Приказы', () => make('div', 'twn-scroll', ...now, ...done), { cls: 'twn-note' });
  }

  // ── Beds, fires, stones ──

  useThing(u: Use): void {
    const { g } = this;
    const { player } = g;
    if (u.kind === 'bed') {
      const answer = sleepAt(g, u);
      if (answer === 'notyours') g.msg('Кровать чужая! Она против!', bad);
      else if (answer === 'danger') g.msg('Тут не уснёшь! Враги храпят!', bad);
      else if (answer === 'inn') {
        const innkeeper = g.actors.find((a) => a.kind === 'innkeeper' && !a.dead);
        if (innkeeper) this.say(innkeeper, 'Кровать! Восемь монет! Одеяло ваше, ноги убирайте!');
        else g.msg(this.room(), '#e0d0a0');
      }
    } else if (u.kind === 'chronicle') {
      const last = lines[(g.stats.line ?? 0) - 1];
      this.note(
        'Камень Летописи',
        last ? `${CHRONICLE}\n\nСвежая строка! Ещё пылит! «${last}» И рядом: «Ай!»` : CHRONICLE,
      );
    } else if (u.kind === 'board') this.note('Доска объявлений', BOARD.join('\n\n'));
    else if (u.kind === 'well') {
      player.stamina = 100;
      player.hp = Math.min(player.maxHp, player.hp + 6);
      g.emit('sfx', { s: 'drink', x: u.x, z: u.z });
      g.msg('Вода! Мокрая! Полегчало!', '#c8e0a0');
    } else if (u.kind === 'fire') this.campfire();
    else this.warTable();
  }

  private campfire(): void {
    const { g } = this;
    const wait = (hours: number) => () => {
      if (canTravel(g) !== 'ok') return g.msg('Не сидится! Враги рядом!', bad);
      g.wait(hours * 60);
      g.msg(`Посидели! Прошло ${hours} ч. Дым помнит!`, '#e0d0a0');
    };
    const actions: PanelAction[] = [
      { label: 'Посидеть час', act: wait(1) },
      { label: 'Посидеть четыре часа', act: wait(4) },
      ...(count(g.player, 'fish') || count(g.player, 'meat')
        ? [{ label: 'Пожарить ужин', act: () => this.cook() }]
        : []),
      { label: 'Встать', act: () => {} },
    ];
    this.open('Костёр', 'Тепло! Искры бесплатно!', { actions });
  }

  private cook(): void {
    const { g } = this;
    const { player } = g;
    const id = count(player, 'meat') ? 'meat' : 'fish';
    take(player, id);
    player.hp = Math.min(player.maxHp, player.hp + 34);
    g.emit('sfx', { s: 'eat', x: player.x, z: player.z });
    g.msg('Ужин! Подгорел с одной стороны! С вашей!', '#c8e0a0');
  }

  private warTable(): void {
    const { g } = this;
    if (g.pf !== 'evil') {
      this.note(
        'Военный стол',
        'СЕКРЕТНО! ЧУЖИМ НЕ ЧИТАТЬ!\n\nПлан: победить! Подробности: потом!\n\nНа полях нарисована уточка.',
      );
      return;
    }
    const order = cur(g);
    if (g.quest.state === 'done') this.note(order!.title, complete(g) ?? '');
    else if (g.quest.state === 'offer' && order) this.note(order.title, accept(g));
    else this.note(order?.title ?? 'Военный стол', order ? order.offer : 'Приказы кончились! Зло отдыхает!');
  }

  arrest(): void {
    const { g, ui } = this;
    if (g.reprimands < 3) return;
    const choose = (choice: string) => () => {
      if (resolveArrest(g, choice) !== 'gold') return;
      g.msg('Не хватает золота на штраф.', bad);
      this.arrest();
    };
    ui.audio.play('reprimand');
    this.open(
      'Арест',
      () =>
        paper(
          'Три выговора. Двое стражников берут вас под руки. Воевода говорит коротко: «Штраф или холодная. Выбирай».',
        ),
      {
        cls: 'twn-note',
        escape: 'nothing',
        actions: [
          { label: 'Заплатить штраф (150)', act: choose('fine') },
          { label: 'Сутки в холодной', act: choose('cell') },
          { label: 'Вырваться (стать вне закона)', act: choose('fight') },
        ],
      },
    );
  }
}
