/*
 * Holds a chain of eight story orders given on the side of evil, together with the helpers that
 * build their dialogue and stage their soldiers. An order is a record of texts, a reward and hooks
 * that share one mutable object, `d`, which holds its progress. `start` sets the scene, `update`
 * watches the world and moves `d` on, `talk` offers lines whose `act` changes `d`, `on` reacts to
 * game events, and `progress` and `marker` turn `d` into what the player sees. `update` returns
 * true once the order's goal is met. The hooks of one order have to agree on what its stage
 * numbers mean, since the number is all that links them.
 */
import { launchCaravan, leadWagon } from '../minds/wagons.ts';
import { openNear } from '../minds/ways.ts';
import { addGold, give, has, take } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { distance, spawn } from '../rules/people.ts';
import type { Actor, QuestRecord } from '../rules/records.ts';
import { setGate } from '../rules/strike.ts';
import {
  type Asking,
  aliveTagged,
  allDead,
  at,
  bring,
  burnedSince,
  chest,
  distract,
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
  writeHistory,
} from './order.ts';

/**
 * The keys do three jobs: they are the prefix in an actor's `garrison`, the flag in `d` that says
 * the village has paid, and the key into `thanks`. Renaming one means renaming it in all three.
 */
const villages = { upper: 'Верхние Пни', stones: 'Камнепадово', smoke: 'Дымки' } as const;
/**
 * Reads the village from the part of `garrison` before the colon, so 'upper:2' gives 'upper'. The
 * colon is part of the test, which keeps an id from matching a longer one that begins with the
 * same letters. An actor without a garrison, or from elsewhere, gives undefined.
 */
const villageOf = (a: Actor): keyof typeof villages | undefined =>
  Object.keys(villages).find((id) => a.garrison?.startsWith(`${id}:`)) as keyof typeof villages | undefined;

const thanks: Readonly<Record<keyof typeof villages, string>> = {
  upper: 'Дань? С бантиком! Розовый кончился, берите в горошек! Злому поклон! Пониже!',
  stones: 'Ровно колешь! Злой криво колет, мы молчим! Вот сыр! Он тоже полено, только вкусное!',
  smoke: 'Клякса! Живая! Повесим рядом с прошлой! Дань готова, чуть подгорела! У нас всё чуть подгорело!',
};
const logs = 5;

/** The one to ask next: one village after the other, and in it one man, however near somebody else comes. */
function payerOf(g: Game, d: QuestRecord['d']): Actor | undefined {
  // Owing means alive, from one of the three villages, and that village's flag in `d` not yet set.
  // A dead payer therefore drops out and another man takes his place.
  const owes = (a: Actor | undefined) => a && !a.dead && villageOf(a) && !d[villageOf(a)!];
  // The choice is remembered by id in `d.payer`, so the marker does not jump between villagers as
  // the player walks. It is dropped when the man dies or his village has paid.
  const known = g.byId.get(d.payer);
  if (owes(known)) return known;
  const next = nearest(g, g.actors.filter(owes));
  // This writes to `d` although the caller is a marker. With nobody left who owes, the id becomes
  // undefined and so does the result.
  d.payer = next?.id;
  return next;
}

/** Each village pays in its own way: one at once, one after its wood is chopped, one for a receipt. */
function askTribute(g: Game, d: QuestRecord['d'], id: keyof typeof villages): readonly Asking[] {
  const demand = 'Дань! Злому! Грозно прошу!';
  // Shared by both receipt answers in 'smoke' and by the plain payment. The flag is tested first
  // and set before the goods are handed over, so choosing an answer twice still pays once: 12 gold
  // and one wool or cheese, 36 gold for three villages that pay.
  const pays = () => {
    if (d[id]) return;
    d[id] = true;
    addGold(g, g.player, 12);
    give(g, g.player, id === 'upper' ? 'wool' : 'cheese', 1);
  };
  // `d.wood` has three states: undefined before the wood is mentioned, 0 to 4 while chopping, and
  // 5 when done. This test has to look for undefined itself, because `undefined < logs` is false
  // and would fall through to the payment.
  if (id === 'stones' && d.wood === undefined)
    return [
      {
        ask: demand,
        reply:
          'Дань? А дрова? Злой всегда сначала колет! Погрозит, поколет, споёт! Вон колода! Пять поленьев, и сыр ваш!',
        // Swing starts at 9, the same value `update` uses for a player who is not attacking, so
        // the very first blow afterwards is seen as a drop and counts.
        act: () => Object.assign(d, { wood: 0, swing: 9 }),
      },
    ];
  if (id === 'stones' && d.wood < logs)
    return [
      { ask: 'А сыр вперёд?', reply: `Вперёд дрова! Ещё ${logs - d.wood}! Злой за минуту колет! И не ноет! Почти!` },
    ];
  // The first talk just notes that a receipt was asked for. The next one finds `d.receipt` set and
  // offers the two ways to sign, both of which end in the same payment.
  if (id === 'smoke' && !d.receipt)
    return [
      {
        ask: demand,
        reply: 'Готова! А расписка? Прошлый злой расписался кляксой! В рамке висит! Чем распишетесь?',
        act: () => void (d.receipt = true),
      },
    ];
  if (id === 'smoke')
    return [
      { ask: 'Кляксой! Большой!', reply: thanks.smoke, act: pays },
      {
        ask: 'Буквой «З»! Зло!',
        reply:
          'Это тройка! Три дани? Мы одну напекли! Ладно, за букву «З»! Зато Злой один, а нас трое! Берите, пока тёплая!',
        act: pays,
      },
    ];
  // Reached by 'upper' at once and by 'stones' after the fifth log; 'smoke' has returned above in
  // either case.
  return [{ ask: id === 'stones' ? 'Наколол! Теперь дань!' : demand, reply: thanks[id], act: pays }];
}

/** One of the two new ones who has not laughed yet. */
const unheard = (g: Game, { fresh }: QuestRecord['d']): Actor | undefined =>
  fresh.map((id: number) => g.byId.get(id)).find((a: Actor | undefined) => a && !a.dead);

/** Nobody joins before he has laughed. */
function examine(d: QuestRecord['d'], a: Actor): readonly Asking[] {
  // Both questions lead to the same act, so one answer is enough for a man. Taking his id out of
  // `fresh` is what marks him as heard, and the check before it keeps a repeated answer from
  // raising `heard` twice.
  const act = () => {
    if (!d.fresh.includes(a.id)) return;
    d.fresh = d.fresh.filter((id: number) => id !== a.id);
    d.heard++;
  };
  // `heard` picks the set of lines: 0 gives the first man's, anything higher the second man's, so
  // the two do not tell the same jokes.
  return d.heard === 0
    ? [
        {
          ask: 'Злой смех! Покажи!',
          reply: 'Хи! Это разминка! Хи-хи! Щекотно! А можно злое молчание? Я им жену напугал! Она заснула!',
          act,
        },
        {
          ask: 'Что делаешь при виде добра?',
          reply: 'Здороваюсь! То есть РЫЧУ! А потом здороваюсь! Мама говорит, сначала вежливость!',
          act,
        },
      ]
    : [
        {
          ask: 'Злой смех! Теперь ты!',
          reply: 'ХА! ХА! ХА! Кхе! Муха! Проглотил! ХА! С мухой страшнее! Оставляем муху?',
          act,
        },
        {
          ask: 'Почему хочешь служить злу?',
          reply: 'Каша! Крыша! Плащ! Коллектив хороший! А зло, ну, у всех бывает на работе!',
          act,
        },
      ];
}

/** Every other guard of the palace has a spoon in his hand, and fights only whoever takes it away. */
function dine(g: Game, isLunch: boolean): void {
  // Parity of the id picks the same guards on every call, so a later call with false frees just
  // those that a call with true sat down. Orders that call it with true have to call it with false
  // before they end.
  for (const a of g.actors)
    if (a.garrison?.startsWith('palace:') && a.role === 'soldier' && a.id % 2 === 0) a.arrested = isLunch;
}

/**
 * Sets out six soldiers in two rows of three, two units apart: number 4 stands at x + 2, z + 2.
 * Numbers 2 and 5 are veterans, the other four blackguards. They follow the player from the start,
 * and the 'army' tag is how the last order counts who is left.
 */
function muster(g: Game): void {
  const at = spot(g, 'fort_muster');
  for (let i = 0; i < 6; i++) {
    const [x, z] = openNear(g.world, at.x + 2 * (i % 3), at.z + 2 * Math.floor(i / 3));
    spawn(g, i % 3 === 2 ? 'veteran' : 'blackguard', x, z, {
      tags: ['army'],
      ai: { follow: g.player.id, order: 'follow' },
    });
  }
}

/**
 * The list is the order of the story. Several records have no `first`, and their hooks treat a
 * field that is still undefined as "not yet", so a new check on `d` has to give the right answer
 * for undefined too.
 */
export const EVIL: readonly Order[] = [
  {
    title: 'Тайна с уточкой',
    goal: 'Верните Злому ОНО. Никому ни слова!',
    // Stage is the index into this list, so the lines must stay in the order of the stages: wolf,
    // herald, towel, villain, the two whisperers.
    progress: (_, { d }) =>
      (
        [
          'Волк за воротами, весь в пузырях! Ударить {attack}, закрыться {block}, обыскать {use}.',
          'Отдайте мыло Писклявому. Шёпотом!',
          'Нужно полотенце! Оно у Мамаши Тьмы! Скажите, что это знамя!',
          'Отнесите «знамя» Злому! Он стоит мокрый и делает вид, что сухой!',
          'Во дворе шепчутся про уточку! Двое! Отшепчите их обратно!',
        ] as const
      )[d.stage as 0 | 1 | 2 | 3 | 4],
    offer:
      'Приказ номер один! Секретный! Читать про себя!\n\nУ Злого пропало ОНО. Что ОНО, писать нельзя. ОНО скользкое, пахнет сиренью, на нём уточка. Волк утащил ОНО за ворота и теперь чихает пузырями. Стража пузырей боится! Вернуть! Никому не говорить! Особенно уточке!',
    report:
      'ОНО вернулось! Злой вымыл руки! Обе! Сказал «ха», потом «ха-ха», потом всплакнул.\n\nПодписано: Злой. Внизу мокрое пятно.',
    reward: { gold: 30, items: [['potion', 1]], rep: 6 },
    first: () => ({ stage: 0 }),
    start: (g) => thief(g, 'soapbar', 374, 296),
    update: (g, { d }) => {
      // Called again on every update while the soap is still out there, not just at the start. The
      // call ends with stage 0, so no thief is asked for once the soap is in the bag.
      if (d.stage === 0) thief(g, 'soapbar', 374, 296);
      // What counts is the soap in the bag, not the death of the wolf. Raising the stage also
      // keeps the message from being shown again.
      if (d.stage === 0 && has(g.player, 'soapbar')) {
        d.stage = 1;
        g.msg('Мыло! С уточкой! Прячьте! Кто-то смотрит! Это уточка!', '#d0c0ff');
      }
      // Without a towel, or anybody to dry, the secret is safe.
      if (d.stage === 4) return !guest(g, 'whisper') && !guest(g, 'gossip');
      // Stages 2 and 3 each depend on one person, the sutler and then the villain. If that person
      // cannot be found the order ends as fulfilled instead of waiting for a talk that cannot
      // happen. Stages 0 and 1 give false here.
      return d.stage > 1 && !(d.stage === 2 ? person(g, 'sutler') : villain(g));
    },
    talk: (g, { d }, a) => {
      if (d.stage === 1 && a.kind === 'herald')
        return [
          {
            ask: 'У меня ОНО! Скользкое!',
            reply:
              'ТИШЕ! Ой! Тише! Давай сюда! Под плащ! Ай, щекотно! Теперь полотенце! Оно у Мамаши Тьмы! Скажи, что это знамя! Про уточку молчи! Крякнет сама!',
            // Removing the soap does not throw the order back, because `update` looks for it in
            // stage 0 alone.
            act: () => {
              take(g.player, 'soapbar');
              d.stage = 2;
            },
          },
        ];
      if (d.stage === 2 && a.kind === 'sutler') {
        const act = () => void (d.stage = 3);
        return [
          {
            ask: 'Знамя! Белое! Махровое!',
            reply:
              'Знамя? Это полотенце! Я на нём сама вышивала: «Злюша»! Деточка, бери! И скажи ему: за ушами! Суп в шесть!',
            act,
          },
          {
            ask: 'Ничего! Просто так! Полотенце!',
            reply:
              'Просто так! Весь в него! Он маленький тоже просто так стоял мокрый! Бери! С петелькой! За петельку не тянуть, он расстроится!',
            act,
          },
        ];
      }
      if (d.stage === 3 && a.kind === 'villain')
        return [
          {
            ask: 'Ваше знамя! Тёплое!',
            reply:
              'ЗНАМЯ! Ага! Маленькое! Для... лица! Кто вышил «Злюша»? Это такой род войск! Страшный! Отвернись! Спасибо! СПАСИБО ВЫЧЕРКНУТЬ! Стой! Во дворе шепчутся! Двое! Про уточку! Отшепчи их обратно!',
            act: () => {
              // Without this check a second run of the act would invite the two whisperers again.
              // From stage 4 on, `update` waits until neither of them is a guest any more.
              if (d.stage !== 3) return;
              d.stage = 4;
              const yard = spot(g, 'fort_yard');
              invite(g, 'whisper', yard.x + 3, yard.z + 9);
              invite(g, 'gossip', yard.x - 4, yard.z - 7);
            },
          },
        ];
      return [];
    },
    marker: (g, { d }) => {
      if (d.stage === 4) return at(guest(g, 'whisper') ?? guest(g, 'gossip'), 'Шёпот', 'talk');
      if (d.stage === 3) return at(villain(g), 'Злой, мокрый', 'talk');
      if (d.stage === 2) return at(person(g, 'sutler'), 'Мамаша Тьма', 'talk');
      if (d.stage) return at(person(g, 'herald') ?? spot(g, 'herald'), 'Писклявый', 'talk');
      // `tagged` is used here and not `aliveTagged`, because the dead wolf still has to be found:
      // the marker then changes from fighting it to searching it.
      const [wolf] = tagged(g, 'q_wolf');
      return at(wolf, 'Волк с пузырями', wolf?.dead ? 'loot' : 'fight');
    },
  },
  {
    title: 'Дань с бантиком',
    goal: 'Соберите дань в трёх горных деревнях.',
    progress: (_, { d }) => {
      // Before the wood has been mentioned `d.wood` is undefined, the comparison is false, and the
      // list of unpaid villages is shown. The chopping line appears after the talk in 'stones' and
      // goes away at five.
      if (d.wood < logs) return `Наколите дров в Камнепадове: {attack} у колоды! ${d.wood} из ${logs}.`;
      const left = (Object.keys(villages) as (keyof typeof villages)[]).filter((id) => !d[id]);
      return left.length ? `Осталось: ${left.map((id) => villages[id]).join(', ')}.` : 'Эльфы! На дороге! Отбейтесь!';
    },
    offer:
      'Приказ номер два! Громкий! Читать с балкона!\n\nТри деревни! Три дани! Верхние Пни, Камнепадово, Дымки! Входить грозно! Хмуриться от двери! Спасибо не говорить! Если скажут спасибо вам, сделать вид, что ослышались! Дань упаковать. Злой любит бантики. Вычеркнуть!',
    report:
      'Дань принята! Сыр кусается! Бантик конфискован лично Злым, носит под шлемом!\n\nЭльфов на дороге засчитать как непогоду!',
    reward: { gold: 80, items: [['roundshield', 1]], rep: 8 },
    update: (g, { d }) => {
      if (d.wood < logs) {
        // A blow is recognised by the attack time falling below the value of the last update. Idle
        // counts as 9, so 9 to 0.1 is a new blow, 0.1 to 0.2 is the same one going on, and a drop
        // from 0.6 to 0 is the next.
        const swing = g.player.atk?.t ?? 9;
        const block = spot(g, 'stones_block');
        if (swing < d.swing && near(g.player, block.x, block.z, 2.6)) {
          d.wood++;
          g.emit('sfx', { s: 'wood', x: block.x, z: block.z });
          g.msg(
            d.wood < logs ? `Тюк! ${d.wood} из ${logs}!` : 'Тюк! Готово! Щепка попала в зло! Добро не пострадало!',
            '#e0d0a0',
          );
        }
        // Stored on every update while chopping, also away from the block. A blow begun elsewhere
        // is thereby already known and does not count when the player steps up to the block in the
        // middle of it.
        d.swing = swing;
      }
      // A village with nobody left alive is marked as paid, without gold or goods. Otherwise the
      // order could never end once its people were dead.
      for (const id of Object.keys(villages))
        if (!d[id] && !g.actors.some((a) => !a.dead && a.garrison?.startsWith(`${id}:`))) d[id] = true;
      if (!Object.keys(villages).every((id) => d[id])) return false;
      // The flag makes the ambush a single event, placed around wherever the player stands when
      // the last village is settled: 8 units to either side and 17 further along z.
      if (!d.ambush) {
        d.ambush = true;
        g.msg('«Стой! Кошелёк или сыр!» Эльфы вышли из-за камня!', '#ff9060');
        for (const side of [-1, 1]) {
          const elf = bring(g, 'partisan', g.player.x + side * 8, g.player.z + 17, 'q_ambush');
          // The elves are set on the player by hand, both as an enemy and as the present target,
          // so the fight does not wait for them to notice him.
          elf.hostile.add(g.player.id);
          elf.ai.target = g.player.id;
        }
      }
      return allDead(g, 'q_ambush');
    },
    talk: (g, { d }, a) => {
      const id = villageOf(a);
      return !id || d[id] ? [] : askTribute(g, d, id);
    },
    marker: (g, { d }) => {
      // The order of the tests matters: elves first, then unfinished wood, then the next payer.
      // While chopping, the marker stays on the block and `payerOf` is not asked, so no new payer
      // is chosen meanwhile.
      if (d.ambush) return at(nearest(g, aliveTagged(g, 'q_ambush')), 'Эльфы', 'fight');
      if (d.wood < logs) return { ...spot(g, 'stones_block'), label: 'Колода', act: 'chop' };
      const next = payerOf(g, d);
      return next && at(next, villages[villageOf(next)!], 'talk');
    },
  },
  {
    title: 'Ложки короля',
    goal: 'Ограбьте казённый трандлвейн на дороге из Развилок во дворец.',
    progress: (_, { d }) => (d.robbed ? 'Ложки у вас! Уходите, пока не позвали эльфов!' : ''),
    offer:
      'Приказ номер три! Звенящий!\n\nДворец возит ложки! Туда! Обратно ложки не едут! Куда он их девает? Злой не спит, Злой считает! Встань перед волами, победи охрану, возьми груз! Волов не обижать! Злой сам из деревни!',
    report:
      'Ложек двадцать! Вилок ни одной! Вот оно! Дворец ест кашу! ВСЮ КАШУ!\n\nЗлой открыл великую тайну и лёг спать!',
    reward: { gold: 90, items: [['chainmail', 1]], rep: 8 },
    start: (g) => void launchCaravan(g, 'supply', { tag: 'q_caravan', guards: 1, from: 20 }),
    update: (g, { d }) => {
      // Sends another wagon when none can be found and the spoons are not yet taken. `d.next`
      // keeps launches at least 60 apart in game time: one at 200 allows the next after 260. It is
      // undefined at first, which reads as 0.
      if (!d.robbed && !leadWagon(g, 'q_caravan') && g.time > (d.next ?? 0)) {
        d.next = g.time + 60;
        launchCaravan(g, 'supply', { tag: 'q_caravan', guards: 1, from: 20 });
      }
      if (!d.robbed) return false;
      // `d.from` does double duty: it records where the player stood when the robbery was noticed,
      // and its presence shows that the elves have already been called.
      if (!d.from) {
        d.from = [g.player.x, g.player.z];
        // The same silver is dear to somebody else.
        for (const side of [-1, 1]) {
          const elf = bring(g, 'partisan', g.player.x - 26, g.player.z + side * 7, 'q_elves');
          elf.ai.target = g.player.id;
          elf.hostile.add(g.player.id);
        }
        g.msg('«Это наши ложки! Мы их первые не успели!» Эльфы!', '#ff9060');
      }
      // Two ways to finish: get more than 70 away from the recorded spot, or defeat both elves.
      // The distance is measured from the robbery, not from the elves, so being followed does not
      // matter.
      return !near(g.player, d.from[0], d.from[1], 70) || allDead(g, 'q_elves');
    },
    on: (_, q, type, d) => {
      // In `on`, `d` is the event's data and the order's own progress is `q.d`. The test is on the
      // faction and not on the tag, so robbing any wagon of 'emp' will do.
      if (type === 'rob' && d.fac === 'emp') q.d.robbed = true;
    },
    marker: (g, { d }) =>
      d.robbed
        ? at(place(g, 'fort'), 'Форт Злого', 'stand')
        : at(leadWagon(g, 'q_caravan') ?? place(g, 'town'), 'Казённый трандлвейн', 'rob'),
  },
  {
    title: 'Зло ищет людей',
    goal: 'Наймите двоих у Писклявого и проверьте их в деле на перевале.',
    progress: (g, { d }) =>
      d.stage === 4
        ? 'Отдайте сумку Злому! Она от бабушки! При всех!'
        : d.stage === 3
          ? 'На дороге к форту кто-то просит, чтобы его ограбили! Новенькие волнуются!'
          : d.stage === 2
            ? 'Кашевар сдаётся! Вместе с кашей! Решайте, что с ним делать!'
            : d.stage
              ? `Стражников на перевале: ${aliveTagged(g, 'q_patrol').length}.`
              : d.hired < 2
                ? `Нанято: ${d.hired} из 2.`
                : `Новеньких надо принять устно! Пусть покажут злой смех! Принято: ${d.heard} из 2.`,
    offer:
      'Приказ номер четыре! Кадровый!\n\nЗлу нужны люди! Два! Любые! С руками! Писклявый ведёт список, шестьдесят монет за голову, голова входит в цену! Деньги прилагаются! Потом на перевал! Там стража варит кашу! Проверить новеньких! Кашу тоже!',
    report:
      'Новенькие проверены! Один кричал «ура», второй «ой»! Оба приняты!\n\nКаша изъята! Пересолена! Враг коварен!',
    reward: { gold: 80, items: [['hornhelm', 1]], rep: 8 },
    // `fresh` holds the ids of recruits who have not laughed yet, `hired` and `heard` are counters
    // for the texts and the dialogue. Stages: 0 hiring and laughing, 1 patrol, 2 cook, 3 granny, 4
    // bag for the villain, 5 done.
    first: () => ({ stage: 0, hired: 0, heard: 0, fresh: [] }),
    // Covers the two recruits at the sixty apiece named in the offer: 2 × 60 = 120.
    start: (g) => addGold(g, g.player, 120),
    update: (g, { d }) => {
      // The test asks `unheard` and not the `heard` counter. A recruit who dies before his laugh
      // is skipped there, so his death does not hold up the patrol.
      if (d.stage === 0 && d.hired >= 2 && !unheard(g, d)) {
        d.stage = 1;
        for (let i = 0; i < 3; i++) {
          // The three stand at x 298, 300 and 302, the middle one 3 further along z, and wander
          // within 5 of a common centre.
          const one = bring(g, 'guard', 300 + i * 2 - 2, 130 + (i % 2) * 3, 'q_patrol', {
            ai: { mode: 'wander', center: { x: 300, z: 130 }, r: 5 },
          });
          // Whoever eats has laid down his shield.
          one.hp = one.maxHp = 60;
          take(one, 'kite');
          // The first guard is ready to fight and the other two are eating. Their turns come
          // further down, when no one else is left standing.
          one.arrested = i > 0;
        }
        g.msg('Стража на перевале! Трое! Обедают! Щиты под котлом!', '#d0c0ff');
      }
      // They fight as they eat: one after the other.
      const patrol = d.stage === 1 ? aliveTagged(g, 'q_patrol') : [];
      // The length has to be tested too, because `every` is true for an empty list and `patrol[0]`
      // would then be undefined. One guard is released at a time: when he falls, the rest are
      // again all eating and the next gets up.
      if (patrol.length && patrol.every((a) => a.arrested)) {
        patrol[0]!.arrested = false;
        patrol[0]!.cry = { text: 'Доел! Иду! Ложку подержите!', t: 4.5 };
      }
      if (d.stage === 1 && allDead(g, 'q_patrol')) {
        d.stage = 2;
        const cook = bring(g, 'guard', 322, 152, 'q_cook', { name: 'Поварёшкин', title: 'Кашевар' });
        // He is created as a guard but moved to 'folk', and his post is the place where he really
        // stands, which need not be exactly the one asked for.
        cook.fac = 'folk';
        cook.ai.post = { x: cook.x, z: cook.z };
        g.msg('«Не бейте! Каша горячая! Я тоже!» За камнем сидит кашевар!', '#d0c0ff');
      }
      // Either a verdict was given in the talk or the cook is no longer alive; both lead on to the
      // granny, so killing him does not block the order.
      if (d.stage === 2 && (d.judged === true || aliveTagged(g, 'q_cook').length === 0)) {
        d.stage = 3;
        invite(g, 'granny', 352, 206);
      }
      // Tested in the same update that invites her, so the guest has to be there as soon as
      // `invite` returns. When she is gone, `d.bag` decides between carrying the bag to the
      // villain and ending at once.
      if (d.stage === 3 && !guest(g, 'granny')) d.stage = d.bag ? 4 : 5;
      return d.stage === 5 || (d.stage === 4 && !villain(g));
    },
    talk: (g, { d }, a) =>
      d.stage === 0 && d.hired >= 2 && d.fresh.includes(a.id)
        ? examine(d, a)
        : d.stage === 4 && a.kind === 'villain'
          ? [
              {
                ask: 'Сумка! От бабушки! Шарф сверху!',
                reply:
                  'У ЗЛА НЕТ БАБУШЕК! С вишней? Дай сюда! Шарф не надену! Он колючий! Надел! Всем отвернуться! Не всем, ты завяжи! Банку никому! Ладно, вот тебе пирог, она всегда кладёт лишний!',
                act: () => {
                  if (d.stage !== 4) return;
                  d.stage = 5;
                  give(g, g.player, 'pie', 2);
                },
              },
            ]
          : a.tags.has('q_cook') && !d.judged
            ? [
                {
                  ask: 'В войско! С котлом!',
                  reply: 'К Злому? А соль у вас есть? Сколько угодно? Предаю всех! Котёл несу сам, он ревнивый!',
                  // Changes him from prisoner to soldier: the old mode and post are cleared so
                  // that they do not compete with following the player. The 'army' tag also makes
                  // him count among the troops in the last order.
                  act: () => {
                    d.judged = true;
                    a.fac = 'evil';
                    a.tags.add('army');
                    Object.assign(a.ai, { mode: undefined, post: undefined, follow: g.player.id, order: 'follow' });
                  },
                },
                {
                  ask: 'Домой! Ложку оставить!',
                  reply: 'Серебряная! Держите! Скажу воеводе, что съели! Вместе с вилкой! Герой буду!',
                  // The other verdict: he leaves one piece of silverware, the standing with 'emp'
                  // rises by 5, and he walks off to the town. The check keeps the gift from being
                  // given twice.
                  act: () => {
                    if (d.judged) return;
                    d.judged = true;
                    give(g, g.player, 'silverware', 1);
                    g.rep.emp += 5;
                    a.ai.goTo = { ...place(g, 'town'), speed: 4 };
                  },
                },
              ]
            : [],
    on: (_, q, type, d) => {
      if (type !== 'recruit') return;
      q.d.hired++;
      // Here `d.id` is the recruit from the event. `hired` grows with each recruit, while `fresh`
      // takes no more than two waiting names.
      if (q.d.fresh.length < 2) q.d.fresh.push(d.id);
    },
    marker: (g, { d }) =>
      d.stage === 4
        ? at(villain(g), 'Злюша', 'talk')
        : d.stage === 3
          ? at(guest(g, 'granny'), 'Бабка с сумкой', 'talk')
          : d.stage === 2
            ? at(aliveTagged(g, 'q_cook')[0], 'Кашевар', 'talk')
            : d.stage
              ? at(nearest(g, aliveTagged(g, 'q_patrol')), 'Стража с кашей', 'fight')
              : d.hired < 2
                ? at(person(g, 'herald') ?? spot(g, 'herald'), 'Писклявый', 'recruit')
                : at(unheard(g, d), 'Новенький', 'talk'),
  },
  {
    title: 'Мрамор для носа',
    goal: 'Проводите трандлвейн с данью из Верхних Пней в форт.',
    progress: (_, { d }) => (d.stage ? 'Держитесь рядом: его ждут у портрета.' : 'Он выйдет, когда вы придёте.'),
    offer:
      'Приказ номер пять! Художественный!\n\nПортрет Злого в скале! Нос готов, ноздря задерживается! Мрамор едет из Верхних Пней! Эстеты из дворца хотят помешать! Они говорят, нос велик! Проводить мрамор! Эстетов убедить! Топором!',
    report:
      'Мрамор на месте! Вторая ноздря будет больше первой! Симметрию отменить!\n\nОтдыхать некогда! Следующий приказ уже подписан!',
    reward: { gold: 90, items: [['greaves', 1]], rep: 8 },
    auto: true,
    first: () => ({ stage: 0 }),
    update: (g, { d }) => {
      // The wagon sets off when the player comes within 42 of the village, so it does not travel
      // without him. Dropping back to stage 0 later makes this same step load a replacement.
      if (d.stage === 0 && distance(g.player, place(g, 'upper')) < 42) {
        d.stage = 1;
        launchCaravan(g, 'tribute', { tag: 'q_marble', guards: 2 });
        // A second wagon does not bring a second gang as long as one of the first is alive. The
        // gang is a crossbowman and two guards on a diagonal: 492/44, 494/46 and 496/48.
        if (!aliveTagged(g, 'q_taste').length)
          for (let i = 0; i < 3; i++)
            bring(g, i ? 'guard' : 'guardxbow', 492 + i * 2, 44 + i * 2, 'q_taste', {
              ai: { mode: 'wander', center: { x: 494, z: 46 }, r: 4 },
            });
        g.msg('Трандлвейн тронулся! Мрамор скрипит! Волы тоже!', '#d0c0ff');
      }
      const wagon = leadWagon(g, 'q_marble');
      // Finds a wagon that can no longer arrive: standing still, with no alarm running, and
      // neither driver nor guard alive. An empty seat (null) or an id that is no longer known
      // counts as nobody, since `dead === false` holds just for a living actor.
      if (
        d.stage === 1 &&
        wagon &&
        wagon.alarm === 0 &&
        !wagon.moving &&
        ![wagon.driver, ...wagon.guards].some((id) => id !== null && g.byId.get(id)?.dead === false)
      ) {
        // The stranded wagon is written off as robbed and the stage goes back to 0, which lets a
        // new one start the next time the player is near the village.
        wagon.robbed = true;
        d.stage = 0;
        g.msg('Трандлвейн встал: везти некому. В Верхних Пнях грузят другой!', '#e0c080');
      }
      return d.stage === 2;
    },
    on: (_, q, type, d) => {
      // The arrival must carry this order's tag and an unrobbed load. Losing the marble resets the
      // stage instead of failing the order.
      if (type === 'caravanArrive' && d.tag === 'q_marble' && !d.robbed) q.d.stage = 2;
      if (type === 'rob' && d.tag === 'q_marble') q.d.stage = 0;
    },
    marker: (g, { d }) =>
      d.stage === 0
        ? at(place(g, 'upper'), 'Верхние Пни', 'stand')
        : at(leadWagon(g, 'q_marble') ?? place(g, 'fort'), 'Трандлвейн с мрамором', 'stand'),
  },
  {
    title: 'Дым по расписанию',
    wears: 'elfcloak',
    goal: 'Наденьте плащ Листвы, уберите оружие {melee}, подожгите три дома: факел {torch}, удар {attack}.',
    progress: (g, { d }) => {
      const burned = burnedSince(g, 'elf_', d.t0);
      if (guest(g, 'hedgehog')) return 'Кто-то бежит к кусту! Куст, это вы!';
      return burned < 3 ? `Горит: ${burned} из 3.` : 'Горит! Уходите! Красиво уходите! Ёжика не трясти!';
    },
    offer:
      'Приказ номер шесть! Тёплый!\n\nЭльфы живут в деревянных домах! Под деревом! С факелами! Кто им это посоветовал? Зажечь три дома! Плащ Листвы прилагается: в нём вас примут за куст! Кусту не чихать! Жителей пропустить вперёд! Ёжика вынести! Ёжик не виноват! Потом уйти, не оборачиваясь! Обернуться можно один раз, там красиво!',
    report:
      'Дым пришёл по расписанию! Опоздал на минуту! Дым наказан!\n\nЁжик вынесен? Хорошо! Назначить ёжика сержантом!',
    reward: { gold: 120, items: [['potion', 2]], rep: 10 },
    start: (g, { d }) => {
      // The starting time goes to `burnedSince` in `update`, `progress` and `marker`, so all three
      // count the same fires.
      d.t0 = g.time;
      give(g, g.player, 'torch', 2);
      give(g, g.player, 'elfcloak');
    },
    update: (g, { d }) => {
      const burned = burnedSince(g, 'elf_', d.t0);
      // Three conditions at once: three houses burned, the woman with the hedgehog no longer a
      // guest, and the player more than 80 away from the village.
      const isOver = burned >= 3 && !guest(g, 'hedgehog') && distance(g.player, place(g, 'village')) > 80;
      // The search for a burning house and the call that draws the villagers run every 60 ticks,
      // not on each update. The last update is let through whatever the tick, because it has to
      // make the closing call without a house.
      if (burned && (isOver || g.tick % 60 === 0)) {
        const house = Object.entries(g.world.burn).find(([id, one]) => id.startsWith('elf_') && one.state !== 'ok');
        distract(g, 'village', isOver ? undefined : house?.[1]);
      }
      if (burned && !d.pails) {
        d.pails = true;
        g.msg('Листва тушит! Все с вёдрами! На кусты никто не смотрит!', '#ff9060');
      }
      if (burned >= 2 && !d.hedgehog) {
        // Set before the invitation so that she comes once, at the second fire. She appears beside
        // the player and is given the village centre as a further point.
        d.hedgehog = 'here';
        const { x, z } = spot(g, 'village_center');
        invite(g, 'hedgehog', g.player.x + 2, g.player.z + 2, [x, z]);
      }
      return isOver;
    },
    marker: (g, { d }) => {
      const woman = guest(g, 'hedgehog');
      if (woman) return at(woman, 'Женщина с ёжиком', 'talk');
      if (burnedSince(g, 'elf_', d.t0) >= 3) return at(place(g, 'fort'), 'Форт Злого', 'stand');
      // Takes the nearest 'elf_' house still in state 'ok'. With none left `house` is undefined
      // and the marker falls back to the village.
      const [house] = Object.entries(g.world.burn)
        .filter(([id, one]) => id.startsWith('elf_') && one.state === 'ok')
        .map(([, one]) => one)
        .sort((one, other) => distance(one, g.player) - distance(other, g.player));
      return at(house ?? place(g, 'village'), 'Листва', 'burn');
    },
  },
  {
    title: 'Каша и чертёж',
    wears: 'tabard',
    goal: 'Наденьте накидку дворца, уберите оружие и возьмите чертёж ворот из ларя на дворцовой кухне.',
    progress: (_, { d }) =>
      d.stage ? 'Чертёж у вас! Прочь отсюда!' : 'Кухня слева от ворот. Близко к страже не подходить!',
    offer:
      'Приказ номер семь! Вкусный!\n\nЧертёж ворот! Дворцовых! Повар заворачивает в него сыр! Надеть накидку! Идти, как идут за добавкой! В глаза не смотреть, ближе пяти шагов не подходить! Взять чертёж! Сыр оставить! Сыр взять!',
    report:
      'Чертёж! В масле! Ворота на нём блестят!\n\nСлабое место ворот: они открываются! Гениально! Завтра выступаем!',
    reward: { gold: 110, rep: 8 },
    first: () => ({ stage: 0 }),
    start: (g) => {
      give(g, g.player, 'tabard');
      hide(g, 'kitchen_chest', 'plans');
    },
    update: (g, { d }) => {
      // Picking up the plans starts the escape: the stage changes once, and the cook is invited
      // from beside the chest with a second point a little further off.
      if (d.stage === 0 && has(g.player, 'plans')) {
        d.stage = 1;
        g.msg('«Стой! За добавкой в очередь!» Вас заметил повар! Бежит с черпаком!', '#ff9060');
        const { x, z } = chest(g, 'kitchen_chest');
        invite(g, 'ladle', x + 3, z - 1, [x + 9, z - 3]);
      }
      // Moving from 'given' to 'shown' makes this a one-time step, so the guards are seated once
      // and not on every update.
      if (d.pass === 'given') {
        d.pass = 'shown';
        dine(g, true);
      }
      // The player has to be at least 95 away from the palace with the plans already found. Then
      // the guards are released and the plans taken back, both before true ends the order, as
      // `update` is where this clean-up happens.
      if (d.stage === 0 || distance(g.player, place(g, 'palace')) < 95) return false;
      dine(g, false);
      take(g.player, 'plans');
      return true;
    },
    marker: (g, { d }) =>
      d.stage
        ? (at(
            [guest(g, 'ladle')].find((a) => a && distance(a, g.player) < 14),
            'Повар с черпаком',
            'talk',
          ) ?? at(place(g, 'fort'), 'Форт Злого', 'stand'))
        : at(chest(g, 'kitchen_chest'), 'Дворцовая кухня', 'loot'),
  },
  {
    title: 'Великий поход',
    goal: 'Ведите войско ко дворцу, сломайте ворота и поднимите знамя во дворе.',
    progress: (g, { d }) => {
      if (d.stone) return 'Знамя поднято! Последняя строка на Камне Летописи ваша! Идите диктовать!';
      const gate = g.world.gates.palace_gate!;
      // The gate is rounded up and the flag down, so neither shows its end too early: 1 of 300
      // points left reads 1 %, and 11.9 of 12 seconds reads 99 %. The cap at 100 is needed because
      // the flag time runs slightly past 12.
      return gate.closed && gate.hp > 0
        ? `Ворота держатся: ${Math.ceil((gate.hp / gate.max) * 100)} %.`
        : `Знамя поднято на ${Math.min(100, Math.floor((d.flag / 12) * 100))} %.`;
    },
    offer:
      'Приказ номер восемь! ПОСЛЕДНИЙ! БОЛЬШИМИ БУКВАМИ!\n\nПОХОД! НА ДВОРЕЦ! Шесть лучших ждут во дворе! Ворота рубить! Петь! Кто не знает слов, мычать! Во дворе поднять знамя, держать двенадцать секунд! Ровно! На большее ткани не хватило! Злой придёт потом, когда приберут!',
    report:
      'ДВОРЕЦ ВЗЯТ! КОРОЛЬ СДАЛСЯ! Он сам предложил! Он тридцать лет хотел на рыбалку!\n\nЗлой сел на трон. Трон жёсткий. Злой велел принести подушку, отменил налог на эхо и спросил, кто теперь будет злой, если он главный.\n\nВсе посмотрели на вас. Поздравляем! Мыло в верхнем ящике!',
    reward: { gold: 300, items: [['sabre', 1]], rep: 30 },
    ending: 'evil',
    first: () => ({ flag: 0 }),
    start: (g) => {
      setGate(g, 'palace_gate', true);
      muster(g);
      // Seats the palace soldiers with even ids, which thins out the defence for the attack. They
      // stay seated until the flag is up.
      dine(g, true);
      g.msg('Разведка! Во дворце обед! Половина стражи с ложками! Ложки им вернули мы!', '#d0c0ff');
    },
    update: (g, q, dt) => {
      const { d } = q;
      // From here on the result comes from `writeHistory`. Nothing below runs any more, so no new
      // troops are mustered and the flag time stands still.
      if (d.flag > 12) return writeHistory(g, q);
      g.pools.emp = Math.min(3, g.pools.emp); // The king has taken all others along to the river.
      // Whoever comes home without his army finds another one in the yard.
      if (aliveTagged(g, 'army').length < 3 && distance(g.player, spot(g, 'fort_muster')) < 40) {
        muster(g);
        g.msg('Ещё шестеро лучших! Прежние были тоже лучшие!', '#d0c0ff');
      }
      const yard = spot(g, 'palace_yard');
      const gate = g.world.gates.palace_gate!;
      // Time adds up while the player is within 11 of the yard and the gate is open or broken.
      // Leaving pauses the count but does not reset it: 7 seconds, a retreat and 5 more still
      // reach 12.
      if ((!gate.closed || gate.hp <= 0) && near(g.player, yard.x, yard.z, 11)) d.flag += dt;
      // Runs in the one update that passes 12, since the next returns at the top. This is where
      // the guards seated at the start get up again.
      if (d.flag > 12) dine(g, false);
      return false;
    },
    marker: (g) => {
      const stone = historyMarker(g);
      if (stone) return stone;
      const gate = g.world.gates.palace_gate!;
      return gate.closed && gate.hp > 0
        ? { x: gate.x, z: gate.z + 1.6, label: 'Ворота дворца', act: 'fight' }
        : at(spot(g, 'palace_yard'), 'Двор дворца', 'stand');
    },
  },
];
