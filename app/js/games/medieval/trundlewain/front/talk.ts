/*
 * Holds the conversation with one actor as a chain of windows. with() greets him and calls say(),
 * which closes the last window, lets choices() build the answers from the state of the game at
 * that moment, and opens the next. An answer runs its deed first and then comes back to say() with
 * the reply, so one that the deed has used up is gone from the new list. The exceptions are the
 * farewell and the counter, which goes to Screens.shop() and returns when the player leaves.
 */
import type { PanelAction } from '#kits/games/panels.ts';
import { make } from '#lib/make.ts';
import { reveal } from '../minds/spies.ts';
import { addGold } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { isOutcast } from '../rules/hostility.ts';
import { goldText } from '../rules/items.ts';
import { fullName } from '../rules/people.ts';
import type { Actor } from '../rules/records.ts';
import { KINDS, SHOPS } from '../rules/tables.ts';
import { buyHouse, healCost, recruit, rest, serviceHeal } from '../rules/trade.ts';
import { buyPardon, daysText, daysToForget, pardonPrice } from '../story/discipline.ts';
import { answersOf, greeting } from '../story/meetings.ts';
import { OTHERS, PEOPLE } from '../story/people.ts';
import { accept, complete, cur, giverOf } from '../story/quests.ts';
import type { Screens } from './screens.ts';
import type { UI } from './ui.ts';

/** What is said to who comes back from the goods. */
const counter = [
  'Всё? А поговорить? Это бесплатно! Пока!',
  'Посмотрели? Потрогали? Теперь рассказывайте!',
  'Товар отдыхает! Я нет! Что ещё?',
];

interface Choice {
  label: string;
  act(): void;
}

/** What people say, and what one can say to them. */
export class Talk {
  private readonly screens: Screens;

  constructor(screens: Screens) {
    this.screens = screens;
  }

  private get ui(): UI {
    return this.screens.ui;
  }

  private get g(): Game {
    return this.screens.g;
  }

  with(a: Actor): void {
    const { g, ui } = this;
    ui.speaker = a;
    // He stops where he is; otherwise his last wish to walk would still stand while he talks.
    a.want = { x: 0, z: 0 };
    // The kind decides first, then the side; `folk` is the last resort and has to exist.
    const person = PEOPLE[a.kind] ?? OTHERS[a.fac] ?? OTHERS.folk!;
    this.say(a, greeting(g, a) ?? g.unheard(person.hello));
  }

  /** What was said, and what one can say to it; each answer leads back here. */
  say(a: Actor, text: string): void {
    const { ui, screens } = this;
    ui.audio.play(a.look.isWoman ? 'voice_w' : 'voice_m');
    screens.close();
    // Set here as well as in with(), because a bed at the inn comes straight to say(), and the
    // picture needs a face to turn to.
    ui.speaker = a;
    const actions = [...this.choices(a), { label: 'Бывайте!', act: () => {} }].map(
      ({ label, act }): PanelAction => ({ label, act }),
    );
    screens.open(
      fullName(a),
      () => make('div', 'twn-said', ...text.split('\n\n').map((paragraph) => make('p', '', paragraph))),
      { cls: 'twn-talk', actions },
    );
  }

  private choices(a: Actor): Choice[] {
    const { g } = this;
    const { quest, player } = g;
    const order = cur(g);
    const list: Choice[] = [];
    // reply() is evaluated before say() runs, so a quest accepted or completed in it already
    // counts when the next choices are built.
    const answer = (label: string, reply: () => string) => list.push({ label, act: () => this.say(a, reply()) });
    for (const { ask, reply, act } of answersOf(g, a))
      answer(ask, () => {
        act?.();
        return reply;
      });
    if (a.tags.has('meet')) return list; // He has a story of his own, and sells nothing.
    // The giver both takes the finished order and offers a new one; after complete() the next list
    // may already hold that offer.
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
      // Taken when the list is built, so the label, the order and the reply agree. Holding also
      // stores the spot where he stands when the answer is pressed.
      const holds = a.ai.order === 'hold';
      answer(holds ? 'За мной!' : 'Стой здесь!', () => {
        Object.assign(a.ai, holds ? { order: 'follow' } : { order: 'hold', holdAt: { x: a.x, z: a.z } });
        return holds ? 'Иду! Шаг в шаг! Мой больше!' : 'Стою! Как дерево! Без листьев!';
      });
    }
    if (a.kind === 'crier' && isOutcast(g))
      answer(`Прокричите, что я хороший! ${pardonPrice} зол.`, () =>
        buyPardon(g) === 'ok'
          ? 'ОН ХОРОШИЙ! ОЧЕНЬ! СТО МОНЕТ, КАКОЙ ХОРОШИЙ! Всё! Дома уже простили! Слышите? Тишина! Это они прощают!'
          : `Даром кричу только погоду! Нет ста монет? Тогда ${daysText(daysToForget(g))} не попадайтесь! Забудут! Или попадитесь! Сутки в холодной, и квиты!`,
      );
    // Each kind that can get this far needs an entry in KINDS, or reading `shop` throws.
    const { shop } = KINDS[a.kind]!;
    if (shop)
      list.push({
        label: 'Показывайте товар!',
        act: () => this.screens.shop(shop, () => this.say(a, g.unheard(counter))),
      });
    if (shop && SHOPS[shop]!.heals)
      answer(`Лечите! ${healCost(g, shop) ? goldText(healCost(g, shop)) : 'Даром!'}`, () =>
        serviceHeal(g, shop) === 'ok'
          ? 'Готово! Как новый! Почти как вы!'
          : 'Денег нет? Тогда дышите ровнее! Это даром!',
      );
    // The purse is checked here, before room() is called: 7 coins are refused, 8 pass.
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

  room(): string {
    const { g } = this;
    // The coins go only after a rest that took place, so danger costs nothing. The hour is read
    // after it too, as the words are about waking: a time of 2000 minutes is 33 full hours, which
    // is 9 in the morning.
    if (rest(g) === 'danger') return 'С врагами не ложимся! Сначала врагов уложить!';
    addGold(g, g.player, -8);
    const hour = Math.floor(g.time / 60) % 24;
    if (hour < 4 || hour >= 18) return 'Вставайте! Вечер! Ужин на столе! Ночь продаётся отдельно!';
    if (hour >= 12) return 'Полдень прошёл! Обед тоже! Громкий был обед!';
    return 'Утро! Завтрак был! Кто не успел, тому рассказ про завтрак!';
  }
}
