/*
 * Supplies the run of story orders given out at the palace, from a stolen boot to the storming of
 * the fort. A running order keeps its progress in the free-form `d` of its quest record, and the
 * hooks of that order share it. `update` moves the state on and returns true once the order is
 * fulfilled, `talk` offers lines whose `act` changes the state, and `progress` and `marker` turn
 * the same state into text and a map target. Actors and squads are found again through `q_` tags,
 * so a tag must match wherever it is set and looked up.
 */
import { reveal, spawnSpy } from '../minds/spies.ts';
import { launchSquad, leaveSquad } from '../minds/squads.ts';
import { launchCaravan, leadWagon } from '../minds/wagons.ts';
import { addGold, give, has, take } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { distance, spawn } from '../rules/people.ts';
import type { Actor, QuestRecord } from '../rules/records.ts';
import { setGate } from '../rules/strike.ts';
import { breach } from './discipline.ts';
import {
  type Asking,
  aliveTagged,
  allDead,
  at,
  bring,
  burnedSince,
  chest,
  guest,
  hide,
  historyMarker,
  invite,
  near,
  nearest,
  type Order,
  person,
  place,
  spot,
  tagged,
  thief,
  villain,
  watchAway,
  writeHistory,
} from './order.ts';

/** What the voivode shouts on the march. He whispers it. */
const marching = [
  'Левой! Правой! Третьей нет!',
  'Запевай! Не то! Отпевай!',
  'Кто шуршит? Я шуршу? Отставить меня!',
  'Факелы не нюхать! Они казённые!',
  'Лес слева! Лес справа! Окружили!',
  'Шире шаг! Уже! Вот так! Красиво!',
  'Кто первый увидит эльфа, молчать! Я сам!',
] as const;

/**
 * The keys serve twice: as actor kinds to look for in the world and as field names in the tax
 * order's `d`. The values are map labels. A fourth payer added here would also need a branch in
 * `talk`, and the fixed "из 3" in `progress` would have to change.
 */
const taxed = { miller: 'Мельник Жернов', fisher: 'Дед Блесна', farmer: 'Недосол' } as const;

/**
 * Three partisans and one archer stand in a loose zigzag. For i from 0 to 3 the x offsets are -6,
 * -2, 2 and 6, giving 60, 64, 68 and 72, while z alternates between -60 and -55. The shared tag
 * lets the escort order see whether an ambush is still alive before it places another.
 */
function meetElves(g: Game): void {
  for (let i = 0; i < 4; i++) {
    const elf = spawn(g, i < 3 ? 'partisan' : 'archer', 66 + (i - 1.5) * 4, -60 + 5 * (i % 2), {
      tags: ['q_ambush'],
      ai: { mode: 'wander', center: { x: 68, z: -60 }, r: 5 },
    });
    elf.drawn = true;
  }
}

/** The voivode leaves the fire to others and stands on his post again. */
function goHome(g: Game, id: number): void {
  const chief = g.byId.get(id);
  // The id is undefined when the march began without a chief, and the lookup then finds nobody. A
  // dead chief is left where he lies.
  if (!chief || chief.dead) return;
  // He leaves the squad before the new orders are written, so the post and the walk set below are
  // the last word on his `ai`.
  leaveSquad(g, chief);
  const post = spot(g, 'commander');
  Object.assign(chief.ai, {
    mode: 'post',
    post: { ...post },
    target: undefined,
    goTo: { x: post.x, z: post.z, speed: 3.8 },
  });
}

/** Whoever comes with a hood on is one of them; whoever has forgotten it has to argue. */
function askForParcel(g: Game, d: QuestRecord['d'], a: Actor): Asking {
  const ask = 'Я от тёти! За посылкой!';
  // Only the head slot counts: a hood lying in the bag still gives the player away. Without it the
  // answer unmasks the contact, and the order can then end only through his death.
  if (g.player.equip.head !== 'hood')
    return {
      ask,
      reply: 'От тёти? А капюшон где? Тётя без капюшона только спит! Засада! Тётя, беги!',
      act: () => reveal(g, a, g.player),
    };
  return {
    ask,
    reply: 'Капюшон! Вижу! Кто под ним, не вижу! Значит, свой! Держи! Тут ложки, бельё и план кухни! Бельё верни!',
    act: () => {
      d.parcel = 'mine';
      give(g, g.player, 'silverware', 1);
      // Without the tag he no longer counts as the contact, so the marker stops following him as
      // he walks off to the camp. The order itself ends because `parcel` is 'mine'.
      a.tags.delete('q_contact');
      a.ai.goTo = { ...place(g, 'camp'), speed: 3.4 };
    },
  };
}

export const EMP: readonly Order[] = [
  {
    title: 'Правый сапог короля',
    goal: 'Верните королю правый сапог.',
    // Stages run 0 for the boot still with the wolf, 1 for the boot in hand, 2 for collecting
    // signatures and 3 for handed in. The armourer's signature is a flag, but the nose's is the
    // absence of the guest: once the sniffer is gone, it counts as signed. With both pending, the
    // filter keeps both names and joins them; with one pending, only that name remains.
    progress: (g, { d }) =>
      d.stage === 2
        ? d.armourer && !guest(g, 'sniffer')
          ? 'Обе подписи есть! Несите сапог писарю!'
          : `Нужны две подписи! Ещё ждут: ${[!d.armourer && 'оружейник', guest(g, 'sniffer') && 'казённый нос'].filter(Boolean).join(' и ')}.`
        : d.stage
          ? 'Сапог у вас! Сдайте его писарю Сыроежке, он в большом зале.'
          : 'Волк за воротами, у лесной дороги! Ударить {attack}, закрыться {block}, обыскать {use}.',
    offer:
      'Внимание! Пропал сапог! Правый! Королевский!\n\nКороль второй день стоит у окна одной ногой. Народ думает, он думает! Сапог унёс волк, волк ушёл налево за ворота. Догнать! Отнять! Стража не поможет: волк при сапоге, отдаёт ему честь! Волка не кормить, он уже ел сапог!',
    report:
      'Вернул? Правый? А что ж он левый? Шучу! Стоять смирно, когда я шучу!\n\nКороль обулся и прошёл по залу. Сорок лет такого не было. Служи!',
    reward: { gold: 25, items: [['potion', 1]], rep: 6 },
    first: () => ({ stage: 0 }),
    start: (g) => thief(g, 'bootright', -34, -350),
    update: (g, { d }) => {
      // The same call as in `start` is repeated on every update until the boot is found, so
      // `thief` has to cope with being called while the wolf is already there.
      if (d.stage === 0) thief(g, 'bootright', -34, -350);
      if (d.stage === 0 && has(g.player, 'bootright')) {
        d.stage = 1;
        g.msg('Сапог! Сорок седьмой! Внутри записка: «Не забыть второй».', '#e0d0a0');
      }
      // Stage 3 is set in the clerk's `act`, so the order closes on the update after that talk.
      return d.stage === 3;
    },
    talk: (g, { d }, a) => {
      // This branch stands before the clerk check, which would otherwise turn the armourer away
      // with an empty list.
      if (d.stage === 2 && a.kind === 'armourer' && !d.armourer)
        return [
          {
            ask: 'Подпишите: сапог не оружие!',
            reply:
              'Не оружие? Сорок лет на одной ноге! Я однажды развязал шнурок, до сих пор ржавеет рядом! Подписываю! Издалека! Копьём!',
            act: () => void (d.armourer = true),
          },
        ];
      // At stage 2 the clerk has nothing to say until both signatures exist, so the boot cannot be
      // handed in early.
      if (a.kind !== 'clerk' || (d.stage === 2 && (!d.armourer || guest(g, 'sniffer')))) return [];
      if (d.stage === 1)
        return [
          {
            ask: 'Сапог! Один! Правый! Распишитесь!',
            reply:
              'Пишу: сапог, кожа, волк. Волк вычеркнуть? Теперь две подписи! Оружейник: что не оружие! Казённый нос: что королевский! Без них сапога нет! Хотя вижу! И слышу!',
            act: () => {
              // Stage 2 and the sniffer's arrival belong together. A stage 2 without the guest
              // would look exactly like a nose that has already signed.
              d.stage = 2;
              const yard = spot(g, 'palace_yard');
              invite(g, 'sniffer', yard.x - 7, yard.z - 3);
            },
          },
        ];
      return d.stage === 2
        ? [
            {
              ask: 'Две подписи! Вот! Одна носом!',
              reply: `Копьё вижу! ${d.nose === 'trust' ? 'Нос поверил на слово! Нос! Слово вклеить!' : 'Нос вижу! Красиво!'} Сапог существует! Отпечаток подошвы сюда! Свободен! К воеводе! Шагом! Правым!`,
              act: () => {
                take(g.player, 'bootright');
                d.stage = 3;
              },
            },
          ]
        : [];
    },
    marker: (g, { d }) => {
      if (d.stage === 2) {
        const armourer = d.armourer ? undefined : person(g, 'armourer');
        const next = nearest(
          g,
          [armourer, guest(g, 'sniffer')].filter((a) => a !== undefined),
        );
        // With both signatures in, `next` is empty and the code falls through to the clerk below.
        if (next) return at(next, next === armourer ? 'Оружейник' : 'Казённый нос', 'talk');
      }
      if (d.stage) return at(person(g, 'clerk'), 'Писарь Сыроежка', 'talk');
      const [wolf] = tagged(g, 'q_wolf');
      return at(wolf, 'Волк с сапогом', wolf?.dead ? 'loot' : 'fight');
    },
  },
  {
    title: 'Не отставать от вола',
    goal: 'Проводите казённый трандлвейн из Развилок во дворец.',
    progress: (_, { d }) =>
      d.ox === 'sulks'
        ? 'Вол обиделся и встал! Поговорите с возницей!'
        : d.stage
          ? 'Держитесь рядом с телегами.'
          : 'Он ждёт вас в городе.',
    offer:
      'Серебро! Едет! Из Развилок сюда! Само не доедет!\n\nПойдёшь рядом с волом. Вол идёт медленно, ты иди так же! Эльфы любят серебро, а вол любит эльфов, он их не боится. Отстанешь, выговор! Обгонишь, тоже выговор! Нет, обгонять можно!',
    report: 'Доехал! Ложки пересчитали! Одной больше!\n\nЧья лишняя? Молчишь? Правильно молчишь! Ложка служит теперь!',
    reward: { gold: 70, rep: 8 },
    first: () => ({ stage: 0 }),
    update: (g, q, dt) => {
      const { d } = q;
      const town = place(g, 'town');
      // The caravan sets out only when the player comes within 50 of the town. Going back to stage
      // 0 after a loss therefore makes the player return there to start another one.
      if (d.stage === 0 && near(g.player, town.x, town.z, 50)) {
        d.stage = 1;
        launchCaravan(g, 'supply', { tag: 'q_escort', guards: 2 });
        // A second attempt finds the surviving elves of the first still waiting, so new ones are
        // placed only when none is left alive.
        if (aliveTagged(g, 'q_ambush').length === 0) meetElves(g);
        g.msg('Трандлвейн тронулся. Держитесь рядом с телегами.', '#e0d0a0');
      }
      if (d.stage !== 1) return d.stage === 2;
      const wagon = leadWagon(g, 'q_escort');
      // With no wagon in the world the distance test is skipped and the player does not count as
      // away.
      watchAway(g, q, wagon !== undefined && distance(g.player, wagon) > 55, { dt, limit: 30, kind: 'escort' });
      // `ox` goes from unset to 'sulks' to 'over'. The ox stops once the wagon comes within 60 of
      // the stone, and only with no alarm running, so the sulk does not begin in the middle of a
      // raid.
      if (wagon && !d.ox && wagon.alarm === 0 && distance(wagon, place(g, 'stone')) < 60) {
        d.ox = 'sulks';
        g.emit('sfx', { s: 'cow', x: wagon.x, z: wagon.z });
        g.msg('Вол встал! Вол обиделся! Вол смотрит на вас!', '#ffd080');
      }
      const driver = wagon?.driver ? g.byId.get(wagon.driver) : undefined;
      if (wagon && d.ox === 'sulks') {
        // Raising the alarm to at least 0.5 on every update holds the wagon in place until
        // somebody talks to the driver. It also keeps the check below, which needs an alarm of 0,
        // from taking the standing wagon for an abandoned one. A dead driver cannot be talked to,
        // so the sulk then ends by itself.
        if (driver && !driver.dead) wagon.alarm = Math.max(wagon.alarm, 0.5);
        else d.ox = 'over';
      }
      // Whoever lost driver and guards begins again in the town.
      if (
        wagon &&
        wagon.alarm === 0 &&
        !wagon.moving &&
        ![wagon.driver, ...wagon.guards].some((id) => id !== null && g.byId.get(id)?.dead === false)
      ) {
        wagon.robbed = true;
        d.stage = 0;
        g.msg('Трандлвейн остался без людей. В Развилках собирают другой.', '#e0c080');
      }
      return false;
    },
    // Here `d` is the data of the event, while the order's own state is `q.d`. An arrival counts
    // only for the tagged wagon that was not robbed, and `update` then reports the order done at
    // stage 2. A robbery counts only at stage 1, adds to `failed` and sends the order back to the
    // town.
    on: (g, q, type, d) => {
      if (type === 'caravanArrive' && d.tag === 'q_escort' && !d.robbed) q.d.stage = 2;
      if (type !== 'rob' || d.fac !== 'emp' || q.d.stage !== 1) return;
      q.d.failed = (q.d.failed ?? 0) + 1;
      g.msg('Трандлвейн ограблен! Воевода будет в ярости.', '#ff8060');
      breach(g, 'escort');
      q.d.stage = 0;
      if (q.d.ox === 'sulks') q.d.ox = undefined; // The next one has not been offended yet.
    },
    talk: (g, { d }, a) => {
      // Without a wagon the right side is undefined, which no actor id equals, so nobody offers
      // these lines.
      if (d.ox !== 'sulks' || a.id !== leadWagon(g, 'q_escort')?.driver) return [];
      // Both answers share one effect. Once `ox` is 'over', `update` stops renewing the alarm, and
      // because the field is no longer unset, the same wagon does not sulk again.
      const act = () => void (d.ox = 'over');
      return [
        {
          ask: 'Вол! Прости! Больше не обгоню!',
          reply:
            'Ухом повёл! Принял! Он ведь не гордый, он вдумчивый! Поехали! На подъёме скажи ему «пожалуйста», он копит!',
          act,
        },
        {
          ask: 'Спойте ему! Я подпою!',
          reply:
            '«Ой, да трандлвейн! Ой, да скрипит!» Второй куплет я не знаю! Он знает, но молчит! Едем, пока не попросил!',
          act,
        },
      ];
    },
    marker: (g, { d }) =>
      d.ox === 'sulks' && leadWagon(g, 'q_escort')
        ? at(g.byId.get(leadWagon(g, 'q_escort')!.driver!), 'Возница', 'talk')
        : d.stage === 0
          ? at(place(g, 'town'), 'Развилки', 'stand')
          : at(
              leadWagon(g, 'q_escort') ?? spot(g, 'gate_out'),
              leadWagon(g, 'q_escort') ? 'Казённый трандлвейн' : 'Ворота дворца',
              'stand',
            ),
  },
  {
    title: 'Три капюшона',
    goal: 'Найдите в Развилках эльфийского шпиона. Он под капюшоном. Капюшонов три.',
    progress: (g, { d }) =>
      d.parcel
        ? 'В письме: «Посылка у Камня Летописи. Приходить в капюшоне». Капюшон у вас есть!'
        : d.open
          ? tagged(g, 'q_townspy')[0]?.dead
            ? 'Обыщите его: у него письмо.'
            : 'Он раскрыт! Держите его!'
          : 'Двое ходят по делу. Третий ходит и смотрит.',
    offer:
      'Шпион! В городе! В капюшоне!\n\nОсобая примета: капюшон. Беда в том, что на той неделе капюшоны отдавали даром. Горожане ходят кругами, по лавкам. Шпион бродит как попало и стоит, где стоять незачем. Посмотри, подумай, подойди, спроси! Невиновных не бить, они потом пишут жалобы, а я читаю по слогам!',
    report:
      'Письмо! «Стены толстые. Каша жидкая. Груздь смешной». Кто смешной? Я смешной?\n\nТы не смеёшься? Молодец. Награда тебе!',
    reward: {
      gold: 80,
      items: [
        ['helmet', 1],
        ['bandage', 3],
      ],
      rep: 8,
    },
    start: (g) => {
      const square = spot(g, 'town_square');
      spawnSpy(g, 'town', { tag: 'q_townspy' });
      // The two decoys start on opposite sides of the square and at different places of the town
      // route, 0 and 3, so they do not walk as a pair.
      for (const [dx, dz, ri] of [
        [-16, 12, 0],
        [14, -8, 3],
      ] as const) {
        const man = bring(g, 'townsman', square.x + dx, square.z + dz, 'q_decoy', {
          title: 'Человек в капюшоне',
          ai: { mode: 'route', route: 'town', ri, wanderer: true },
        });
        man.equip.head = 'hood';
        give(g, man, 'hood', 1, true);
      }
    },
    update: (g, { d }) => {
      const [spy] = tagged(g, 'q_townspy');
      // Recomputed on every update. A spy who has vanished altogether counts as exposed, which
      // keeps the order from getting stuck.
      d.open = !spy || spy.revealed;
      // A dead spy without the letter means that it has been taken from him. The test on `parcel`
      // lets this whole step run once.
      if (!d.parcel && (!spy || (spy.dead && !has(spy, 'letter')))) {
        d.parcel = 'waits';
        take(g.player, 'letter');
        // The decoys drop hood and tag, so they can no longer be questioned and the marker forgets
        // them.
        for (const man of tagged(g, 'q_decoy')) {
          man.equip.head = null;
          man.tags.delete('q_decoy');
        }
        // The next step cannot be played peacefully without a hood, so a player who has none is
        // given one.
        if (!has(g.player, 'hood')) give(g, g.player, 'hood');
        const { x, z } = place(g, 'stone');
        bring(g, 'spy', x + 3.4, z + 3, 'q_contact', {
          name: 'Второй капюшон',
          ai: { mode: 'wander', center: { x: x + 3, z: z + 3 }, r: 2 },
        });
        g.msg('Письмо! «Посылку заберёшь у Камня Летописи. Капюшон не снимай, голову оторву. Тётя».', '#ffd080');
      }
      // Two endings: the parcel was handed over, or the contact is no longer alive. The contact
      // has to be brought in the same update that sets 'waits', or this line would find no living
      // contact and finish the order at once.
      return d.parcel === 'mine' || (d.parcel !== undefined && aliveTagged(g, 'q_contact').length === 0);
    },
    talk: (g, { d }, a) => {
      if (a.tags.has('q_contact') && !a.revealed) return [askForParcel(g, d, a)];
      if (a.tags.has('q_townspy') && !a.revealed)
        return [
          {
            ask: 'Капюшон снять! Уши показать!',
            reply: 'Уши как уши! Острые! Это у меня от мыслей! Прощайте!',
            act: () => reveal(g, a, g.player),
          },
        ];
      // Each decoy has his own key, so the one with id 12 sets `asked12` and is then left alone.
      // Every wrong guess costs 2 points with the folk, at most 4 for the pair.
      if (a.tags.has('q_decoy') && !d[`asked${a.id}`])
        return [
          {
            ask: 'Капюшон снять! Уши показать!',
            reply:
              a.id % 2
                ? 'Лысина у меня! Довольны? Солнце довольно! Зайчик до ратуши!'
                : 'От жены прячусь! Теперь найдёт! Спасибо! Большое! Обратно дайте!',
            act: () => {
              d[`asked${a.id}`] = true;
              g.rep.folk -= 2;
            },
          },
        ];
      return [];
    },
    marker: (g, { d }) => {
      const [contact] = tagged(g, 'q_contact');
      if (d.parcel) return at(contact, 'Второй капюшон', contact?.revealed ? 'fight' : 'talk');
      const [spy] = tagged(g, 'q_townspy');
      if (d.open) return at(spy, 'Шпион', spy?.dead ? 'loot' : 'fight');
      // Questioned decoys drop out of the list. The spy never gets an `asked` key, so he stays in
      // it until he is unmasked.
      const unasked = [...aliveTagged(g, 'q_decoy'), ...aliveTagged(g, 'q_townspy')].filter((a) => !d[`asked${a.id}`]);
      const next = nearest(g, unasked);
      // From afar all three look alike, and the map tells no more than that.
      return next && distance(next, g.player) < 26
        ? at(next, 'Капюшон', 'talk')
        : at(next ?? place(g, 'town'), 'Развилки', 'talk');
    },
  },
  {
    title: 'Налог на эхо',
    goal: 'Соберите налог на эхо: мельник, рыбак, хуторянин.',
    progress: (_, { d }) =>
      `Собрано: ${Object.keys(taxed).filter((kind) => d[kind] === 'paid').length} из 3.${d.farmer === 'robbed' ? ' Кошель хуторянина у разбойников: жёлтый шатёр на западной дороге.' : ''}`,
    offer:
      'Новый налог! На эхо! Кто крикнул, платит дважды!\n\nОбойди троих: мельника Жернова, Деда Блесну и Недосола. Кричат все трое! Говори вежливо, стой ровно, сдачу не давай. Если кто денег не даст, узнай почему! Если дал сразу, тоже узнай почему!',
    report:
      'Двадцать монет, рыба и мешок муки! Рыба зачем? В казну? Живая?\n\nНалог отменили, пока ты ходил. Эхо пожаловалось! Деньги вернём. Кому-нибудь. Когда-нибудь!',
    reward: { gold: 75, items: [['chainmail', 1]], rep: 8 },
    // The purse lies in the chest from the beginning, before the farmer has said a word about it.
    start: (g) => hide(g, 'robber_chest', 'purse'),
    update: (g, { d }) => {
      // Whoever has died owes nothing.
      for (const kind of Object.keys(taxed)) if (!person(g, kind) && d[kind] !== 'paid') d[kind] = 'paid';
      // The farmer's 'robbed' is a state in between and does not count as paid.
      return Object.keys(taxed).every((kind) => d[kind] === 'paid');
    },
    talk: (g, { d }, a) => {
      const ask = 'Налог на эхо! Кричали? Платите!';
      if (a.kind === 'miller' && !d.miller)
        return [
          {
            ask,
            reply: 'Я не кричал! Это жёрнов! Десять монет, и не будите его!',
            act: () => ((d.miller = 'paid'), addGold(g, g.player, 10)),
          },
        ];
      if (a.kind === 'fisher' && !d.fisher)
        return [
          {
            ask,
            reply: 'Эхо утонуло! Вместе с колокольней! Вот карась, он был свидетелем!',
            act: () => ((d.fisher = 'paid'), give(g, g.player, 'fish', 1)),
          },
        ];
      if (a.kind !== 'farmer' || d.farmer === 'paid') return [];
      // This comes before the question about the robbery, so a player who found the purse early
      // can settle with the farmer at once and never meets the two guards.
      if (has(g.player, 'purse'))
        return [
          {
            ask: 'Ваш кошель! Разбойники передавали привет!',
            reply: 'Мой! Целый! Половина пустая, так и было! Держи налог! Держи ещё! Эхо, скажи спасибо!',
            act: () => {
              take(g.player, 'purse');
              d.farmer = 'paid';
              addGold(g, g.player, 25);
            },
          },
        ];
      return [
        {
          ask,
          reply:
            'Кричал! Ещё как! Обокрали меня! Трое, жёлтый шатёр, западная дорога! Кошель унесли, корову не смогли! Верни, заплачу дважды!',
          act: () => {
            // The line stays on offer after the first complaint. Without this return every repeat
            // would place two more robbers at the tent.
            if (d.farmer === 'robbed') return;
            d.farmer = 'robbed';
            // The sides -1 and 1 put the pair at x -175 and -169. Both are hostile to the player
            // from the start.
            for (const side of [-1, 1])
              bring(g, 'ragman', -172 + side * 3, 106, 'q_robbers', {
                role: 'soldier',
                name: 'Разбойник',
                title: 'Разбойник',
                ai: { mode: 'wander', center: { x: -174, z: 106 }, r: 5 },
              }).hostile.add(g.player.id);
            // Inside this loop `a` is a robber and hides the outer `a`, the farmer. The club goes
            // into the bag first and is then named as the weapon in hand.
            for (const a of tagged(g, 'q_robbers')) {
              give(g, a, 'club', 1, true);
              a.equip.main = 'club';
            }
          },
        },
      ];
    },
    marker: (g, { d }) => {
      // Once the purse is found, the farmer is still not 'paid', so the search below leads back to
      // him among the others who owe.
      if (d.farmer === 'robbed' && !has(g.player, 'purse')) return at(chest(g, 'robber_chest'), 'Жёлтый шатёр', 'loot');
      const next = nearest(
        g,
        g.actors.filter((a) => !a.dead && a.kind in taxed && d[a.kind] !== 'paid'),
      );
      return at(next, next ? taxed[next.kind as keyof typeof taxed] : '', 'talk');
    },
  },
  {
    title: 'Шашлык не берём',
    goal: 'Идите с воеводой на Листву и сожгите три дома.',
    progress: (g, { d }) => {
      const burned = burnedSince(g, 'elf_', d.t0);
      return burned < 3 ? `Горит: ${burned} из 3.` : 'Хватит! Уходите от деревни!';
    },
    offer:
      'Поход! На Листву! Факелы взять, закуску не брать!\n\nВедёт Груздь, лично. Отставать нельзя: он оглядывается. Сожжём три дома и назад. Жителей не трогать, они ещё налог не платили! Кто спросит зачем, тому два наряда! Я спросил. Хожу вот в наряде!',
    reportFn: (g, { d }) => {
      goHome(g, d.cmd);
      return 'Дым до самого дворца. Эльфы теперь неделю будут тушить, а не грабить.\n\nНе нравится тебе такая служба? Мне тоже. Но приказ есть приказ.';
    },
    reward: { gold: 100, items: [['potion', 1]], rep: 8 },
    start: (g, { d }) => {
      // Every count of burned houses starts from this moment, so earlier fires do not help.
      d.t0 = g.time;
      give(g, g.player, 'torch', 2);
      const squad = launchSquad(g, 'emp', 'village', 5, {
        tag: 'q_guardraid',
        burn: true,
        from: 'gate_out',
        life: 300,
      });
      const chief = g.actors.find(
        (a) => !a.dead && (a.kind === 'commander' || (a.tags.has('giver') && a.fac === 'emp')),
      );
      // Without a squad or a chief `cmd` stays unset. The later lookups then find no chief, and
      // the straying check, the shouts and the walk home are skipped.
      if (!squad || !chief) return;
      d.cmd = chief.id;
      const { x, z } = spot(g, 'gate_out');
      Object.assign(chief, { x, z: z + 3, y: g.world.groundAt(x, z + 3) });
      // His old mode, post and path are cleared along with the change of squad, so that he does
      // not hold on to the orders of his standing watch.
      Object.assign(chief.ai, { squad: squad.id, mode: undefined, post: undefined, path: undefined });
      give(g, chief, 'torch', 1, true);
      // Membership and leadership are stored apart, so both have to be changed, as well as the
      // squad id in his own `ai`.
      squad.members.unshift(chief.id);
      squad.leader = chief.id;
    },
    update: (g, q, dt) => {
      const { d } = q;
      const chief = g.byId.get(d.cmd);
      const squad = g.squads.find(({ tag }) => tag === 'q_guardraid');
      // Straying is judged only on the march and only while the chief lives. At the village the
      // player may move freely.
      const isAway = chief !== undefined && !chief.dead && squad?.state === 'march' && distance(g.player, chief) > 45;
      watchAway(g, q, isAway, { dt, limit: 25, kind: 'march' });
      if (chief && !chief.dead && !chief.cry && squad?.state === 'march' && g.tick % 240 === 0)
        chief.cry = { text: marching[Math.floor(g.tick / 240) % marching.length]!, t: 4.5 };
      g.pools.elf = Math.min(3, g.pools.elf); // Whoever carries water holds no spear.
      // The chief is not given the tag here, so fewer than two means at most one soldier is left.
      // The new shift leaves only when the player is within 70 of the palace, so that it can be
      // joined at the gate.
      const isAlone = aliveTagged(g, 'q_guardraid').length < 2 && distance(g.player, place(g, 'palace')) < 70;
      if (isAlone && burnedSince(g, 'elf_', d.t0) < 3) {
        launchSquad(g, 'emp', 'village', 5, { tag: 'q_guardraid', burn: true, from: 'gate_out', life: 300 });
        g.msg('Вторая смена! Факелы те же, люди другие!', '#a0c0ff');
      }
      // Three fires are not enough: the player also has to get more than 80 away from the village.
      const isOver = burnedSince(g, 'elf_', d.t0) >= 3 && distance(g.player, place(g, 'village')) > 80;
      if (isOver) goHome(g, d.cmd);
      return isOver;
    },
    marker: (g, { d }) => {
      if (burnedSince(g, 'elf_', d.t0) >= 3) return at(spot(g, 'commander'), 'Дворец', 'stand');
      const chief = g.byId.get(d.cmd);
      const isMarching = g.squads.some(({ tag, state }) => tag === 'q_guardraid' && state === 'march');
      if (chief && !chief.dead && isMarching) return at(chief, 'Воевода Груздь', 'stand');
      // Takes the first unburned elf house in the order of the table, not the nearest one. When
      // none is left, the marker falls back to the village itself.
      const house = Object.entries(g.world.burn).find(([id, one]) => id.startsWith('elf_') && one.state === 'ok')?.[1];
      return at(house ?? place(g, 'village'), 'Листва', 'burn');
    },
  },
  {
    title: 'Ворота устали',
    goal: 'Отбейте штурм дворца. С поста не уходить!',
    progress: (g, { d }) =>
      guest(g, 'parley')
        ? 'К воротам идёт простыня! Она хочет поговорить!'
        : guest(g, 'tunneller')
          ? 'Слышите? Копают! Во дворе!'
          : `Штурмует: ${aliveTagged(g, 'q_assault').length}.${d.porridge || !guest(g, 'porridge') ? '' : ' Во дворе кипит каша: решите, куда её лить.'}`,
    offer:
      'Штурм! Нас! С северо-востока!\n\nЗлой вычитал, что дворцы берут по средам. Сегодня среда! Ворота закрыть! Рты тоже! Восемь штук идут с тараном, таран поёт. Стой во дворе или на дороге, но далеко не ходи: я считаю! До восьми умею!',
    report: 'Восемь! Сошлось! Ворота треснули, но от гордости!\n\nКороль смотрел из окна. Махал. Может, муха!',
    reward: { gold: 120, items: [['kite', 1]], rep: 10 },
    start: (g, { d }) => {
      setGate(g, 'palace_gate', true);
      d.t0 = g.time;
      const squad = launchSquad(g, 'evil', 'palace', 8, {
        kind: 'assault',
        tag: 'q_assault',
        from: 'jne',
        startAt: [150, -300],
        life: 400,
      });
      if (squad) squad.kind = 'assault';
      const yard = spot(g, 'palace_yard');
      invite(g, 'porridge', yard.x + 4, yard.z + 4);
    },
    update: (g, q, dt) => {
      watchAway(g, q, distance(g.player, place(g, 'palace')) > 95, { dt, limit: 30, kind: 'post' });
      const { d } = q;
      // Taken before the two late guests are tagged further down, so during that update the list
      // still holds only the attackers.
      const left = aliveTagged(g, 'q_assault');
      const gate = g.world.gates.palace_gate!;
      // The pot is emptied once, when more than two attackers stand within 12 of the gate. It then
      // reaches everybody within 16.
      if (d.porridge === 'wall' && !d.poured && left.filter((a) => distance(a, gate) < 12).length > 2) {
        d.poured = true;
        // The floor of 12 means the porridge itself kills nobody: 60 becomes 26, while 40 becomes
        // 12 instead of 6.
        for (const a of left) if (distance(a, gate) < 16) a.hp = Math.max(12, a.hp - 34);
        g.emit('sfx', { s: 'crash', x: gate.x, z: gate.z });
        g.msg('«ПРИЯТНОГО!» Каша пошла! Снизу кричат: «Без масла!»', '#ffd080');
      }
      // The last of them have thought of something else: one talks, one digs.
      if (!d.talks && left.length > 0 && left.length < 3) {
        d.talks = true;
        // The assault tag makes both guests count as part of the storm, so they keep the order
        // open and appear in its number. If the last three attackers fall between two updates,
        // `left` goes straight to 0 and neither guest comes.
        invite(g, 'parley', gate.x + 2, gate.z + 9, [gate.x + 12, gate.z + 46]).tags.add('q_assault');
        invite(g, 'tunneller', -26, -398).tags.add('q_assault');
      }
      // The gate opens when nobody but guests remains. It cannot happen in the update that invites
      // them, since `left` still holds a real attacker then.
      if (d.talks && !d.opened && left.every((a) => a.tags.has('guest'))) {
        d.opened = true;
        setGate(g, 'palace_gate', false);
        g.msg('«Простыня у ворот! Приоткрыть! На ширину вопроса!»', '#a0c0ff');
      }
      if (!allDead(g, 'q_assault')) return false;
      // Repeated for the case where the fighting ended without any talks and the gate is still
      // shut.
      setGate(g, 'palace_gate', false);
      return true;
    },
    marker: (g) => {
      const cook = guest(g, 'porridge');
      // The cook is shown only while no attacker is within 90 of the palace; after that the fight
      // comes first.
      const isCalm = !aliveTagged(g, 'q_assault').some((a) => distance(a, place(g, 'palace')) < 90);
      if (cook && isCalm) return at(cook, 'Каша обороны', 'talk');
      if (aliveTagged(g, 'q_assault').every((a) => a.tags.has('guest'))) {
        const caller = guest(g, 'parley');
        return at(caller ?? guest(g, 'tunneller'), caller ? 'Простыня' : 'Кто-то копает', 'talk');
      }
      const foe = nearest(
        g,
        aliveTagged(g, 'q_assault').filter((a) => !a.tags.has('guest') && distance(a, place(g, 'palace')) < 90),
      );
      return foe ? at(foe, 'Штурмующие', 'fight') : { x: 3, z: -390, label: 'Ворота дворца', act: 'stand' };
    },
  },
  {
    title: 'Посчитай злых',
    goal: 'Поднимитесь на Дозорную скалу и сосчитайте людей во дворе форта.',
    progress: (_, { d }) =>
      d.seen ? 'Теперь назад, во дворец.' : `Смотрите. ${Math.min(12, Math.floor(d.look))} из 12.`,
    offer:
      'Нужна цифра! Живая! Из форта!\n\nСколько там злых? Писарь пишет «много». Это не цифра, это вздох! Скала над фортом, оттуда всё видно. Встань, не чихай, считай по шлемам! У кого рога, считай за одного! И назад!',
    report:
      'Сколько? Столько? А обедают как? В две смены? Вот это порядок!\n\nЗавтра штурм. Мы в одну смену. Поешь впрок!',
    reward: { gold: 90, rep: 8 },
    // `look` needs a number from the start, because `update` adds to it and `progress` rounds it.
    first: () => ({ look: 0 }),
    update: (g, { d }, dt) => {
      const rock = spot(g, 'lookout');
      // Time adds up only within 9 of the lookout. Stepping away pauses the count but does not
      // reset it.
      if (near(g.player, rock.x, rock.z, 9)) d.look += dt;
      if (d.look > 12 && !d.seen) {
        // Set at once, so that the head count is taken and the watchman invited a single time. The
        // number is a snapshot and does not follow later losses in the fort.
        d.seen = true;
        const fort = place(g, 'fort');
        d.count = g.actors.filter((a) => !a.dead && a.fac === 'evil' && distance(a, fort) < fort.r).length;
        g.msg(`Во дворе форта около ${d.count} человек. Пора назад.`, '#e0d0a0');
        invite(g, 'watchman', rock.x - 2, rock.z - 2, [rock.x - 16, rock.z - 12]);
        g.msg('Шаги! Кто-то лезет на скалу! Пахнет сыром!', '#ff9060');
      }
      return d.seen === true && distance(g.player, place(g, 'palace')) < 70;
    },
    // A watchman farther than 24 from the player is turned into undefined by `find`. The marker
    // then relies on `at` giving nothing for a missing target and falls back to the palace yard.
    marker: (g, { d }) =>
      d.seen
        ? (at(
            [guest(g, 'watchman')].find((a) => a && distance(a, g.player) < 24),
            'Кто пришёл?',
            'talk',
          ) ?? at(spot(g, 'palace_yard'), 'Дворец', 'stand'))
        : at(spot(g, 'lookout'), 'Дозорная скала', 'stand'),
  },
  {
    title: 'В гости к Злому',
    goal: 'Возьмите форт вместе со стражей и победите Злого.',
    progress: (g, { d }) =>
      d.stone
        ? 'Злой побеждён! Последняя строка на Камне Летописи ваша! Идите диктовать!'
        : g.world.gates.fort_gate!.closed && g.world.gates.fort_gate!.hp > 0
          ? 'Ворота закрыты. Рубите!'
          : 'Ворота открыты. Злой внутри!',
    offer:
      'Штурм! Их! Нами!\n\nДевять человек ждут на перевале, греют таран дыханием. Ворота деревянные, упрямые, стучать топором! Злой сидит в середине и боится. Нас! Или сквозняка! Выясним на месте! Вперёд! Кто последний, тот пишет отчёт!',
    report:
      'Взяли? Взяли! Злого? Злого!\n\nВ башне нашли дневник. «Понедельник. Меня опять никто не обнял». Писарь рыдал в трёх копиях.\n\nОт имени короля, который в обоих сапогах! Назначаю тебя! Кем, придумаем! Ура! Тише! Ура!',
    reward: { gold: 300, items: [['plate', 1]], rep: 30 },
    ending: 'emp',
    start: (g, { d }) => {
      // With no villain left to fight, the order is marked done and the first update closes it,
      // without gate or squad.
      if (!villain(g)) {
        d.done = true;
        return;
      }
      setGate(g, 'fort_gate', true);
      const squad = launchSquad(g, 'emp', 'fort', 9, {
        kind: 'assault',
        tag: 'q_storm',
        from: 'pass',
        startAt: [300, 128],
        life: 600,
      });
      if (squad) squad.kind = 'assault';
    },
    update: (g, q) => {
      const { d } = q;
      if (d.done === true) return true;
      // Once the villain is gone, the order no longer ends here by itself: `writeHistory` decides
      // when it is finished.
      if (!villain(g)) return writeHistory(g, q);
      g.pools.evil = Math.min(3, g.pools.evil); // Nobody hires while the gate is being cut down.
      // The first time fewer than three soldiers are left, only the clock is set. If that is at
      // time 500, `next` becomes 590, and six more come after that if the squad is still so small.
      // A living squad pushes nothing back, so a later collapse can be answered at once.
      if (aliveTagged(g, 'q_storm').length < 3 && g.time > (d.next ?? 0)) {
        if (d.next) {
          launchSquad(g, 'emp', 'fort', 6, {
            kind: 'assault',
            tag: 'q_storm',
            from: 'pass',
            startAt: [300, 128],
            life: 600,
          });
          g.msg('Подкрепление на перевале! Шестеро! Свежие! Ещё жуют!', '#a0c0ff');
        }
        d.next = g.time + 90;
      }
      return false;
    },
    marker: (g) => {
      const stone = historyMarker(g);
      if (stone) return stone;
      const gate = g.world.gates.fort_gate!;
      // A gate hacked down to 0 counts as open even though `closed` may still be set, just as in
      // `progress`.
      return gate.closed && gate.hp > 0
        ? { x: gate.x - 1.4, z: gate.z, label: 'Ворота форта', act: 'fight' }
        : at(villain(g), 'Злой', 'fight');
    },
  },
];
