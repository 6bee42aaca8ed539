/*
 * Holds what the characters of the game say and what the player can answer, together with the
 * conditions and deeds tied to those answers. A talk begins at the page name that the character's
 * `start` picks from flags, quests and the bag, and then goes from page to page by the `to` of the
 * chosen reply. A reply's `when` reads the game and its `act` changes it, either in place, through
 * the quest and world hooks, or through the longer deeds at the bottom. All of them work on the
 * same `Game`, so a deed done with one character opens or closes replies with another. Lines are
 * written as Russian, a bar and English, whether they are fixed strings or built when asked for.
 */
import { newAI } from '../minds/actors.ts';
import { addItem, give, has, removeItem } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { IT } from '../rules/items.ts';
import type { Actor, Item } from '../rules/records.ts';
import { sellPrice } from '../rules/trade.ts';
import { BARK } from './barks.ts';
import { type Dialog, type Reply, reply as r } from './dialog.ts';
import { rumours } from './fire.ts';
import {
  attackAtp,
  buttoned,
  calmBandits,
  complete,
  earn,
  freeQuillan,
  helpWounded,
  isActive,
  isDone,
  medkitId,
  news,
  openDepot,
  revealStash,
  sendTeam,
  setStage,
  settle,
  startQuest,
  takeFrom,
  toTheDump,
} from './hooks.ts';

/**
 * It has no `to`, so choosing it ends the talk. The one object is shared by many pages, so a
 * change made to it at run time would show up in all of them.
 */
const bye = r('Пойду. | I’ll be off.');
/**
 * `TRADE` stands where a page name would, and no character has a page of that name. Barterov's
 * plan page writes the same target by hand because there it also needs an `act`.
 */
const trade = r('Покажи товар. | Show me your goods.', 'TRADE');
/**
 * Builds a `when` test for a price. The comparison lets the exact sum through: with 250 roubles
 * `pays(250)` holds and paying leaves 0, while with 249 it fails.
 */
const pays = (sum: number) => (game: Game) => game.money >= sum;
/**
 * Takes money without checking that there is enough. Each caller sees to that beforehand: the
 * replies for 250, 500, 800 and 1500 are gated by `pays` with the same sum, and the only ungated
 * use hands over exactly what the player has. A new caller has to do the same, or the money goes
 * below zero.
 */
const pay = (game: Game, sum: number) => {
  game.money -= sum;
  // The sound is asked for whatever the sum, so giving Sluice everything plays it even when the
  // player has 0 roubles.
  game.sound('money');
};
/**
 * The bag is looked into when the test runs, not when the table is built, so a reply appears or
 * goes as soon as the item does.
 */
const carries = (id: string) => (game: Game) => has(game, id);
/**
 * Turns a test round and passes the actor on as well, so it also fits tests that look at the
 * person spoken to. With `pays(250)` it gives the exact opposite: at 249 it holds, at 250 it does
 * not.
 */
const not = (test: (game: Game, actor: Actor) => boolean) => (game: Game, actor: Actor) => !test(game, actor);
/**
 * Pairs with `carries` through `both` where an item should be asked for only while its errand is
 * open, such as the kettle and the Button.
 */
const active = (id: string) => (game: Game) => isActive(game, id);
/**
 * True only while the quest has no entry in `game.quests`. An entry in any state makes it false,
 * so an errand gated by this is offered until it is first taken and is not offered again as long
 * as the entry stays.
 */
const fresh = (id: string) => (game: Game) => !game.quests[id];
/**
 * Builds an `act` that starts a quest. The quest is started when the reply is chosen; while the
 * table is being built only the id is remembered.
 */
const begins = (id: string) => (game: Game) => startQuest(game, id);
/**
 * Compares with `true` outright because flags do not hold only booleans: elsewhere here they hold
 * numbers such as 0 and 1 and strings such as 'tea'. It serves both as a `when` and as a plain
 * check in `introduced`.
 */
const isQuillanFree = ({ flags }: Game) => flags.quillan_free === true;
/**
 * Joins any number of tests, in spite of the name, and holds when each of them does. `every` stops
 * at the first that fails, so in the vodka reply to Vadik the first-aid kits are not looked up
 * unless vodka is carried. Called with no tests at all it would hold.
 */
const both =
  (...tests: ((game: Game, actor: Actor) => boolean)[]) =>
  (game: Game, actor: Actor) =>
    tests.every((test) => test(game, actor));

/** Something to say about the player's own doings, or about nobody's. */
function gossip(game: Game): string {
  // Asked once and kept, so the length tested on the next line and the list drawn from are the
  // same one.
  const heard = rumours(game);
  // With nothing heard about the player, the common rumours are used and the first random number
  // is not drawn at all. Otherwise a draw below 0.6 takes the player's own doings: 0.59 picks
  // them, 0.6 picks the common ones. The order of the two conditions matters, because swapping
  // them would use up a random number every time.
  const list = heard.length && game.rng() < 0.6 ? heard : (BARK.rumour as readonly (readonly [string, string])[]);
  // Picks one entry with equal chance, given a random number from 0 up to but not including 1:
  // with five entries and 0.5 the index is 2. The list must not be empty, since the `!` only
  // quiets the type checker and `join` would then fail. The pair is joined with the same bar that
  // the written lines use. Each call draws anew, so asking again can bring another rumour.
  return list[Math.floor(game.rng() * list.length)]!.join(' | ');
}
/**
 * Leads to the page called 'gossip' in the speaker's own `nodes`, not to a common one. Each
 * character who offers this reply therefore has a page of that name, and adding the reply to
 * another character means adding the page too.
 */
const asks: Reply = r('Что слышно? | What do people say?', 'gossip');

/** He went for firewood in 1991, and the fire in the village still tells his joke as far as he had got. */
const firewood: readonly Reply[] = [
  r('Давно за дровами? | How long have you been at it?', 'wood'),
  r('Рая передала тебе ложку. | Raya sends you your spoon.', 'spoon', { when: carries('fyodor_spoon') }),
];

/**
 * Each `to` names a key in the `nodes` of the same character, and each name that `start` returns
 * must be one too; both are plain strings, so the compiler will not notice a misspelt one. The
 * table is built when the module loads, and deeds such as `introduced` or `bridgePaid` are put
 * into it by name although they are written further down. That works because function declarations
 * are hoisted; rewritten as `const` arrows below the table they would throw at load.
 */
export const DIALOGS: Readonly<Record<string, Dialog>> = {
  // ── At the gate and in the village ──
  wicket: {
    // The flag is set only by tying the knot, on either of two pages, and the first page offers no
    // reply that leaves the talk without going on to one of those. Until the knot is tied he
    // greets the player as a newcomer.
    start: ({ flags }) => (flags.met_wicket ? 'again' : 'hello'),
    nodes: {
      hello: [
        'Стой, стой, не топчись, дай гляну. Один? Один. Верёвку на столбе видишь? Вяжи узел. Тут каждый, кто входит, вяжет, а выйдет, сам развяжет. Не я это придумал. | Hold on, hold on, let me look at you. Alone? Alone. See that rope on the post? Tie a knot. Everybody who goes in ties one, and unties it when he comes out. I didn’t make it up.',
        r('Завязать узел. | Tie a knot.', 'number', { act: (g) => void (g.flags.met_wicket = true) }),
        r('Много развязали? | Have many been untied?', 'without'),
      ],
      without: [
        'Верёвка длинная... Вяжи, чего ты. И потуже, слышь. Слабые от мороза сами расходятся, а мне потом гадай. | It’s a long rope... Go on, tie yours. And tie it tight. The loose ones come undone in the frost, and then I sit here wondering.',
        r('Завязать туго. | Tie it tight.', 'number', { act: (g) => void (g.flags.met_wicket = true) }),
      ],
      number: [
        'Вот. А квитанция? Девяносто восьмая... К окну 4, значит, все с ними туда. Иди в деревню, на дым, спроси Бартерова. И главное слушай: воздух дрожит, кидай болт. Не руку, не палку, не «да тут два шага». Болт. | There. And your slip? Ninety-eight... Window 4, then, like all of them. Go to the village, towards the smoke, and ask for Barterov. Now listen, this is what counts: where the air trembles, throw a bolt. Not your hand, not a stick, not “it’s only two steps”. A bolt.',
        r('А если не дрожит? | And if it doesn’t tremble?', 'still'),
        r('Понял. Болт вперёд. | Got it. The bolt goes first.'),
      ],
      still: [
        'Тогда два кидай. Перед Витькой тоже не дрожало. | Then throw two. It didn’t tremble for Vitka either.',
        bye,
      ],
      again: [
        'Ты ещё тут? Ну постой, постой, многие сперва стоят. Узел твой цел, я смотрел. | Still here? Well, stand a while, lots of them do at first. Your knot’s fine, I looked.',
        r('Почему ты Вторник? | Why do they call you Tuesday?', 'tuesday'),
        r('Выпусти меня обратно. | Let me out again.', 'out'),
        asks,
        bye,
      ],
      tuesday: [
        'Да уезжать собрался. Во вторник. Мать уже и пирогов... Ладно. Ты иди, светло пока. | I was going home. On the Tuesday. My mother had even baked... Never mind. Off you go, while it’s light.',
        bye,
      ],
      out: [
        'Калитку-то я отворю. А за ней опять калитка, и опять я стою. Пробовали. Сюда дорога прямая, а отсюда, говорят, только через то окно. | I can open the wicket, sure. Only behind it there’s a wicket again, and me again. It’s been tried. It’s a straight road in, and the way out, they say, goes through that window.',
        bye,
      ],
      gossip: [gossip, bye],
    },
  },

  barterov: {
    // The introduction comes before the lamp: a player who freed Quillan first and brings the
    // flash lamp still gets the 'hello' page, whose replies then lead on to 'flash' and introduce
    // him on the way. After that, carrying the lamp takes precedence over the ordinary menu until
    // it is handed over.
    start: (g) => (!g.flags.intro_done ? 'hello' : has(g, 'flash_quillan') ? 'flash' : 'menu'),
    nodes: {
      hello: [
        'Девяносто восьмая. Дай на свет... Настоящая. Девяносто седьмому было лет двадцать. Спал вон на той лавке. Ты садись. | Ninety-eight. Hold it to the light... It’s real. Ninety-seven was twenty or so. He slept on that bench there. Sit down.',
        r('Мне нужно к окну 4. | I need to get to window 4.', 'way', { when: not(isQuillanFree) }),
        r('Я от Квиллана. Он передал вспышку. | Quillan sent me, with his flash lamp.', 'flash', {
          when: isQuillanFree,
          act: introduced,
        }),
        r('Что я потерял? | What is it I lost?', 'thing'),
      ],
      thing: [
        'Никто не помнит. Одному там отдали часы. Надел, заплакал, а чьи они, не сказал. | Nobody remembers. They gave one man a watch there. He put it on and cried, and wouldn’t say whose it was.',
        r('Как дойти до окна? | How do I get to the window?', 'way', { when: not(isQuillanFree) }),
        r('Квиллан передал вспышку. | Quillan has sent his flash lamp.', 'flash', {
          when: isQuillanFree,
          act: introduced,
        }),
      ],
      way: [
        'Дорогу знает Квиллан, мой курьер. Прошёл и заснял, тридцать шесть кадров. На обратном пути его взяли люди Тарифа. Сидит на автобазе. Девятый день. | Quillan knows the way, my courier. He walked it and photographed it, thirty-six frames. Tariff’s people took him on the way back. He’s at the depot. Nine days now.',
        r('Сколько просят? | What do they want for him?', 'debt'),
        r('Я его вытащу. | I’ll get him out.', 'plan'),
      ],
      debt: [
        'Триста просили. Я принёс. Шестьсот просили, принёс. Потом понял: им не деньги нужны. | They asked for three hundred. I brought it. They asked for six, I brought that. Then I saw that it isn’t money they want.',
        r('Тогда я его вытащу. | Then I’ll get him out.', 'plan'),
      ],
      plan: [
        'Один не лезь. Шпала с ребятами будет ждать у поворота. Можно боем. Можно словом. А сзади лестница на крышу. И ещё... За гудящим лугом дом. Там на столе чайник, синий. Принесёшь, заплачу. | Don’t go alone. Sleeper and his lads will wait at the bend. You can fight. You can talk. And there’s a stair to the roof at the back. And one more thing... There’s a house beyond the humming meadow, and a kettle on the table, a blue one. Bring it and I’ll pay.',
        r('Схожу за чайником. | I’ll fetch the kettle.', 'kettle', {
          // This reply both introduces the player and chooses which errand is followed first, so
          // it needs more than the bare `introduced` that the two replies after it use.
          act: (g) => {
            // Has to run before the next line, because it makes `q_quillan` the active quest when
            // Quillan is still held.
            introduced(g);
            // Overrides the choice just made by `introduced`: the active quest goes from
            // `q_quillan` to `q_kettle`, while both remain started. With the two lines the other
            // way round the player would ask for the kettle and be pointed at the depot.
            g.activeQuest = 'q_kettle';
          },
        }),
        r('Покажи сперва товар. | Show me your goods first.', 'TRADE', { act: introduced }),
        r('Сразу к автобазе. | Straight to the depot.', undefined, { act: introduced }),
      ],
      kettle: [
        'Железо вперёд: бросил, треснуло, досчитал до трёх, пробежал. На «четыре» уже стой. А в комнате ничего не трогай. Как стоит, пусть стоит. Только чайник. | Iron first: throw, wait for the crack, count to three and run. At four you stay where you are. And in the room don’t touch anything. Leave it the way it is. Just the kettle.',
        bye,
      ],
      menu: [
        (g) =>
          g.flags.q_kettle === 0
            ? 'Вон он, на полке. Ручкой к двери поставил, как она ставила... Чего тебе? | That’s it, on the shelf. I’ve turned the handle to the door, the way she did... What do you need?'
            : g.flags.q_kettle === 1
              ? 'Не нашёл, значит. А у Раи на огне что свистит?.. Ладно. Сидел я там вчера. Говори. | So you didn’t find it. And what’s that whistling on Raya’s fire...? All right. I sat there last night. Go on.'
              : 'Говори. | Go on.',
        trade,
        r('Вот твой чайник. | Here’s your kettle.', 'whistle', { when: both(carries('kettle'), active('q_kettle')) }),
        r('Есть работа? | Any work?', 'work', { when: fresh('q_button') }),
        r('Что с Квилланом? | What about Quillan?', 'again', { when: active('q_quillan') }),
        r('Как попасть на тот берег? | How do I cross the river?', 'river', { when: active('q_garbage') }),
        r('Почему ты сам не идёшь к окну 4? | Why don’t you go to window 4 yourself?', 'self', {
          // The question is held back until the flash lamp has been handed over, which is what
          // completes `q_flash` on the 'flash' page.
          when: (g) => isDone(g, 'q_flash'),
        }),
        asks,
        bye,
      ],
      whistle: [
        'Тёплый... Почему он тёплый? Двенадцать лет прошло. Она за ним с автобуса сошла. Выключить. Водитель подождал, и я подождал. Ладно. Вот деньги. Аптечку возьми, ты бледный. | It’s warm... Why is it warm? It’s been twelve years. She got off the bus for it. To turn it off. The driver waited, and I waited. All right. Here’s the money. Take a first-aid kit, you look pale.',
        r('Взять деньги. | Take the money.', 'menu', {
          // The reward hangs on `takeFrom`: when the kettle cannot be taken, `&&` stops there and
          // nothing is settled or paid. `void` only drops the value of the expression. Here the
          // ending is 0 with 250 roubles, a first-aid kit and two of '9x18'.
          act: (g) => void (takeFrom(g, 'kettle') && settle(g, 'q_kettle', 0, 250, [['medkit'], ['9x18', 2]])),
        }),
        r('Не надо денег. | Keep the money.', 'menu', {
          // The same ending 0 as taking the money, so Barterov's later words do not differ. Only
          // the payment does: no roubles, but three of '9x18' in place of two and a 'tourist' on
          // top, which is the item Borkalin accepts for crossing the bridge. Ending 1 of this
          // quest belongs to Raya, who keeps the kettle.
          act: (g) =>
            void (takeFrom(g, 'kettle') && settle(g, 'q_kettle', 0, 0, [['medkit'], ['9x18', 3], ['tourist']])),
        }),
      ],
      work: [
        'В лощине за лугом гудит. Похоже, «Пуговица» поднялась. Принесёшь, куплю. Кеша тоже станет просить. Ему, может, и нужнее. | There’s a hum in the hollow beyond the meadow. Sounds like a Button. Bring it and I’ll buy it. Kesha will ask for it, too. Maybe he needs it more.',
        r('Поищу. | I’ll look for it.', 'menu', { act: begins('q_button') }),
        r('Потом. | Later.', 'menu'),
      ],
      again: [
        'Сидит. Ночью пел. Когда ветер с автобазы, мне отсюда слышно. | Still there. He was singing last night. When the wind’s from the depot I can hear it.',
        r('Ясно. | I see.', 'menu'),
      ],
      flash: [
        'Дай. Занавеску задёрни... Мост. Свалка. Вагон с синей крышей, это Маррик. Поле, и по нему борозда. А дальше плёнка тёплая. Дальше не смотри. | Give it here. Draw the curtain... The bridge. The Dump. A carriage with a blue roof, that’s Marrik. A field with a furrow in it. After that the film is warm. Don’t look at the rest.',
        r('И куда мне? | So where do I go?', 'photos', {
          // The deed sits on the reply, not on the page, so merely hearing Barterov describe the
          // film changes nothing.
          act: (g) => {
            // Leaving early keeps the payment and everything after it tied to the lamp. Without it
            // the 600 roubles could be had with no lamp in the bag.
            if (!takeFrom(g, 'flash_quillan')) return;
            // Uses `complete` rather than `settle`, since there is no choice of endings here. One
            // of the two 'tourist' items is enough to get across Borkalin's bridge in place of the
            // 500 roubles.
            complete(g, 'q_flash', 600, [['tourist', 2]]);
            // Comes last, once the lamp is gone and its quest is closed, so the next part of the
            // story starts from a finished one.
            toTheDump(g);
          },
        }),
      ],
      photos: [
        'За реку, на Свалку, к Маррику. Без его печати у поля стреляют. А на мосту Боркалин. С ним можно по-людски, только не спрашивай, когда их сменят. | Across the river to the Dump, to Marrik. Without his stamp they shoot at the field. And there’s Borkalin on the bridge. You can talk to him like a human being, only don’t ask when they’ll be relieved.',
        r('Разберусь. | I’ll manage.', 'river'),
      ],
      river: [
        'Мост: пятьсот рублей, или бегом, как стемнеет. Запруда: камни скользкие, вода гудит. Плотина у мельницы: там собаки. Я всегда мостом ходил. Пока ходил. | The bridge: five hundred roubles, or run for it after dark. The weir: slippery stones, and the water hums. The dam by the mill: dogs. I always took the bridge. When I still went.',
        trade,
        bye,
      ],
      self: [
        'Моя в сейфе. Сорок первая. А если там туфли её? Или сама она, и ей всё тридцать один. А я вот такой. | Mine’s in the safe. Forty-one. What if it’s her shoes? Or what if it’s her, and she’s still thirty-one. And look at me.',
        r('Промолчать. | Say nothing.', 'menu'),
      ],
      gossip: [gossip, r('Понятно. | I see.', 'menu')],
    },
  },

  raya: {
    // The first visit is told apart by a flag alone. None of Raya's other pages leads back to
    // 'hello', so the welcome and its bowl of soup come once.
    start: (g) => (g.flags.met_raya ? 'menu' : 'hello'),
    nodes: {
      hello: [
        'Худой. Садись, ешь, говорить потом будешь. Нет, эту миску поставь, эта занята. Вот твоя. | You’re thin. Sit down and eat, you can talk later. No, put that bowl back, that one’s taken. Here’s yours.',
        r('Спасибо, Тётя Рая. | Thank you, Aunt Raya.', 'menu', {
          // Thanking her is the only reply on the page, and it is the reply that sets the flag. If
          // the talk is broken off before it, she will greet the player as new again.
          act: (g) => {
            // Set together with the gift below, so that the soup cannot be collected at each
            // visit.
            g.flags.met_raya = true;
            give(g, 'soup');
          },
        }),
      ],
      menu: [
        ({ flags }) =>
          flags.fyodor_home
            ? 'Берёзовые. Он другие и за дрова не считал... Чего, сынок? Горячее ещё есть. | It’s birch. He never called anything else firewood... What is it, son? There’s still some hot.'
            : 'Чего, сынок? Горячее ещё есть. | What is it, son? There’s still some hot.',
        trade,
        r('Чья это миска? | Whose bowl is that?', 'bowl', { when: ({ flags }) => !flags.met_fyodor }),
        r('Я видел Фёдора. | I’ve seen Fyodor.', 'fyodor', {
          // Open between two deeds: Fyodor has been spoken to, and his spoon has not been handed
          // over yet. The first flag comes from the watchman's 'wood' page, the second from the
          // 'minutes' page here, so the news can be told again if the player walks off before
          // taking the spoon.
          when: (g) => g.flags.met_fyodor === true && !g.flags.spoon_sent,
        }),
        r('Где крышка от кастрюли? | Where’s the lid of the pot?', 'lid', { when: fresh('q_lid') }),
        r('Вот крышка. | Here’s the lid.', 'lidback', { when: carries('lid') }),
        r('Я нашёл чайник. Синий. | I found a kettle. A blue one.', 'kettle', {
          when: both(carries('kettle'), active('q_kettle')),
        }),
        asks,
        bye,
      ],
      bowl: [
        'Федина. Муж мой. За дровами пошёл. Ты ешь, стынет. | Fedya’s. My husband. He’s gone for firewood. Eat, it’s getting cold.',
        r('Давно? | Long ago?', 'long'),
        r('Есть молча. | Eat, and say nothing.', 'menu'),
      ],
      long: [
        'В девяносто первом. И ведь были дрова! Я ему говорю: Федь, есть же дрова. А он: я быстро. | In ninety-one. And there was wood! I said to him: Fedya, we’ve got wood. And he said: I won’t be a minute.',
        r('Доесть до дна. | Finish the bowl.', 'menu'),
      ],
      fyodor: [
        'Где?.. Не садись. Говори стоя, быстро. Где? | Where...? Don’t sit down. Say it standing up, quickly. Where?',
        r(
          'За рекой, у Вчерашнего Луга. Для него прошло двадцать минут. | Across the river, by Yesterday’s Meadow. For him it’s been twenty minutes.',
          'minutes',
        ),
      ],
      minutes: [
        'Двадцать минут... Про суп спросил? Спросил, ирод. На, отнеси ему ложку, его это, с зарубкой. Чтоб знал, что не съели. Иди, иди, не смотри на меня. | Twenty minutes... Did he ask about the soup? He did, the wretch. Here, take him his spoon, the one with the notch. So he knows we haven’t eaten it. Go on, go, don’t look at me.',
        r('Отнесу. | I’ll take it to him.', undefined, {
          // The flag and the spoon go together. The flag closes the reply that leads to this page,
          // so there is one spoon to be had from her.
          act: (g) => {
            g.flags.spoon_sent = true;
            // Fyodor's reply about the spoon looks for this very id, and `bringsWood` refuses to
            // run without it, so this item is the link between Raya's talk and his coming home.
            addItem(g, { id: 'fyodor_spoon' });
          },
        }),
      ],
      lid: [
        'Дуршлаг на себе носит, под курткой. Семнадцать лет дурню. Сказали ему, от пули спасает. А она возьми и спаси. Поговори с ним, сынок. Только не кричи, на него уже кричали. | Colander wears it, under his jacket. He’s seventeen, the silly boy. Somebody told him it would stop a bullet. And then it did. Talk to him, son. Only don’t shout, he’s been shouted at enough.',
        r('Поговорю с ним. | I’ll talk to him.', 'menu', { act: begins('q_lid') }),
      ],
      lidback: [
        'Вмятина-то... Вот тут бы и вошла. Ну чего встал? Накрывай, остынет. | That dent... That’s where it would have gone in. Well, what are you standing there for? Put it on, the soup’s getting cold.',
        r('Накрыть кастрюлю. | Put the lid on the pot.', 'menu', {
          // How the lid was got decides the ending. Swapping it for a jacket sets `gave_jacket`
          // and gives ending 1; talking Colander out of it leaves the flag unset and gives 0. The
          // payment is the same for both: 120 roubles, two of 'soup' and one 'sausage'. As with
          // the other handovers, nothing is paid unless the lid was taken.
          act: (g) =>
            void (
              takeFrom(g, 'lid') && settle(g, 'q_lid', g.flags.gave_jacket ? 1 : 0, 120, [['soup', 2], ['sausage']])
            ),
        }),
      ],
      kettle: [
        'Нинин. Сестры моей. Дай сюда, а ему не носи: сядет, будет смотреть на него и есть бросит. Скажем, не нашёл. | It’s Nina’s. My sister’s. Give it to me and don’t take it to him: he’ll sit and look at it and stop eating. We’ll say you didn’t find it.',
        r('Не нашёл. | I didn’t find it.', 'menu', {
          // Closes Barterov's errand from Raya's side with ending 1 and no money. Since the kettle
          // is taken here, his own reply about it, which needs both the item and the active quest,
          // is no longer offered. His menu page looks for this 1 in `flags.q_kettle` and speaks of
          // the kettle not being found. The 'tea' given here is also what the old woman,
          // `babushka`, can be brought.
          act: (g) =>
            void (
              takeFrom(g, 'kettle') &&
              settle(g, 'q_kettle', 1, 0, [
                ['tea', 2],
                ['soup', 3],
              ])
            ),
        }),
        r('Это решать ему. | That’s for him to say.', 'menu'),
      ],
      gossip: [gossip, r('Понятно. | I see.', 'menu')],
    },
  },

  murashkin: {
    // He has one opening page, and what can be talked about is sorted out by the `when` of its
    // replies: the joke has three states and the strings two.
    start: () => 'menu',
    nodes: {
      menu: [
        'Садись, только тихонько. Я как раз, значит, до холма дошёл. | Sit down, only quietly. I’d just got as far as the hill.',
        r('Чем кончается? | How does it end?', 'end', { when: ({ flags }) => !flags.joke_end }),
        r('Я знаю, чем кончается. | I know how it ends.', 'knows', {
          // Offered after Fyodor has told the end of the joke and until the player has promised
          // silence. Before that 'How does it end?' stands in its place, and afterwards neither is
          // shown.
          when: ({ flags }) => flags.joke_end === true && !flags.joke_kept,
        }),
        r('У гитары четыре струны. | Your guitar has four strings.', 'strings', { when: fresh('q_strings') }),
        r('Я принёс струны. | I’ve brought the strings.', 'brought', { when: carries('strings') }),
        bye,
      ],
      end: [
        'А я не знаю. Это Федин анекдот. Он, значит, дошёл до сухого ходока, встал и говорит: дров мало, я сейчас. Вот мы до этого места и рассказываем. Чтоб не забыть, где остановились, когда он вернётся. | I don’t know. It’s Fyodor’s joke. He’d got to the dry walker, and he stood up and said: we’re low on wood, I won’t be a minute. So that’s how far we tell it. So we haven’t lost the place when he comes back.',
        r('Рассказывай дальше. | Go on, then.'),
      ],
      knows: [
        'Стой!.. Не говори. Значит, видел ты его. Смеялся он, когда рассказывал? | Stop! Don’t say it. So you’ve seen him. Did he laugh, telling it?',
        r('Смеялся. | He laughed.', 'kept'),
        r('Он думает, прошло двадцать минут. | He thinks it’s been twenty minutes.', 'kept'),
      ],
      kept: [
        'Ну вот и хорошо, и хорошо... Ты только никому. Ни Кеше, ни Рае, ни там, дальше, кто бы ни просил. Пока не досказан, ему, значит, есть зачем идти. | Well, that’s good, that’s good... Only don’t tell anybody. Not Kesha, not Raya, not out there either, whoever asks. As long as it isn’t finished, he’s got something to come back for.',
        r('Никому. | Nobody.', undefined, {
          // Promising is what closes the matter. The reply that leads here is hidden by
          // `joke_kept`, so the rating and the bottle are given once.
          act: (g) => {
            g.flags.joke_kept = true;
            // Rating has a use at the depot: Sluice lets a player in for nothing from 60 upwards.
            // These 40 alone are short of that, but with the 60 from `bringsWood` they make 100.
            g.stats.rating += 40;
            // The bottle can be spent on two other people: it heals Vadik when there is no
            // first-aid kit, and it is one of the two things `babushka` accepts.
            give(g, 'vodka');
          },
        }),
      ],
      strings: [
        'Две лопнули в ту же осень. Я вокруг них играю, привык. А одна песня без них не идёт. В автобусе у дороги, в четырнадцатом, гитара лежит... Хозяина я знал. Сам туда не полезу. | Two of them snapped that same autumn. I play around them, I’m used to it. But there’s one song that won’t go without. In the bus by the road, the number 14, there’s a guitar... I knew the man. I won’t go in there myself.',
        r('Загляну в автобус. | I’ll look into the bus.', undefined, { act: begins('q_strings') }),
        r('Четырёх хватит. | Four will do.'),
      ],
      brought: [
        'Целые. Надо же... Натянуть недолго. Только я тогда ту песню сыграю, а под неё отсюда многих провожали. Люди сидят, едят. Как скажешь? | They’re whole. Well, well... It won’t take a minute to put them on. Only then I’ll play that song, and we’ve seen a lot of people off to it. They’re sitting there, eating. What do you say?',
        r('Натягивай. | Put them on.', 'six', {
          // Ending 0: the strings are put on, and the thanks are the 'ear' and no money. Taking
          // the strings first means this page cannot pay twice, since the reply that leads to it
          // asks for them in the bag.
          act: (g) => void (takeFrom(g, 'strings') && settle(g, 'q_strings', 0, 0, [['ear']])),
        }),
        r('Оставь как есть. | Leave it as it is.', 'four', {
          // Ending 1 uses up the strings just the same, though they stay off the guitar. It pays
          // 200 roubles and a bottle, so the choice is between money and the item above.
          act: (g) => void (takeFrom(g, 'strings') && settle(g, 'q_strings', 1, 200, [['vodka']])),
        }),
      ],
      six: [
        'Вот она, ми... Рая отвернулась, видишь? Ничего. Это, значит, правильно. На, в болоте поднял. Оно всё слушает, слушает, а мне теперь и без него есть кому играть. | There it is, that E... Raya’s turned away, see? Never mind. That’s as it should be. Take this, I lifted it out of the bog. It listens all the time, and I’ve got somebody to play to now.',
        bye,
      ],
      four: [
        'И ладно. Сверну да в карман. Носят же люди ключ, когда дома уже нет. | All right. I’ll roll them up and keep them in my pocket. People carry a key when the house is gone.',
        bye,
      ],
    },
  },

  kesha: {
    // His greeting tells three cases apart by comparing `q_button` with 1 and with 0. The
    // comparisons are strict because 0 is an ending in its own right; a plain truth test would
    // treat it like a flag that has not been set, and he would sound as if the Button were still
    // to be found.
    start: () => 'menu',
    nodes: {
      menu: [
        ({ flags }) =>
          flags.q_button === 1
            ? 'Здорово. Показывай, чего поднял, сменяем по-честному. Сам себе удивляюсь. | Hello. Show me what you’ve lifted, we’ll swap it fair and square. I’m surprised at myself.'
            : flags.q_button === 0
              ? 'Здорово... Она у него теперь в ящике, да? Не гудит? Ладно, показывай, чего поднял. | Hello... It’s in his drawer now, is it? Not humming? All right, let’s see what you’ve lifted.'
              : 'Здорово! Чего поднял, чего надо, показывай, сменяем! Только живей, я сегодня добрый, к вечеру пройдёт! | Hey there! What did you lift, what d’you need, let’s see it, we’ll swap! Only be quick, I’m soft today, it wears off by evening!',
        trade,
        r('Почему ты Полтора? | Why One-and-a-Half?', 'half'),
        r('Куртка не сходится? | Doesn’t your jacket close?', 'jacket', { when: fresh('q_button') }),
        r('Держи «Пуговицу». | Here’s your Button.', 'button', { when: both(carries('button'), active('q_button')) }),
        asks,
        bye,
      ],
      half: [
        'Доля у меня такая! Мне, значит, целая, и Лёньке половина, он же меньшой. Братан мой. Он в лощине пока... Так меняем чего или нет? | That’s my share! A whole one for me and a half for Lyonka, he’s the little one. My brother. He’s still out in the hollow... So are we swapping or aren’t we?',
        r('Меняем. | We are.', 'menu'),
      ],
      jacket: [
        'А она не моя, Лёнькина. Он пуговицу оторвал и пошёл за той, которая гудит. Говорит, пришью, буду один такой на всю зону. Найдёшь её, неси мне, а? Не Бартерову. Я всё отдам. | It’s not mine, it’s Lyonka’s. He’d lost a button and went after the one that hums. I’ll sew it on, he says, there won’t be another like me in the zone. If you find it, bring it to me, will you? Not to Barterov. I’ll give you all I’ve got.',
        r('Поищу. | I’ll look for it.', 'menu', { act: begins('q_button') }),
        r('Потом. | Later.', 'menu'),
      ],
      button: [
        'Гудит... Он говорил, она как кот. Слушай, там дупло есть, в нём доля его. Шесть лет клал. Забирай всё. Да бери ты! Мне теперь одной хватит. | It hums... He said it was like a cat. Listen, there’s a hollow tree with his share in it. Six years I’ve been putting it by. Take it all. Go on, take it! One share’s enough for me now.',
        r('Застегнуть ему куртку. | Do up his jacket.', undefined, {
          // Here the handover goes to `buttoned` instead of naming an ending and a reward in place
          // as most others do. It is still tied to the Button having been taken, so a failed take
          // changes nothing.
          act: (g) => void (takeFrom(g, 'button') && buttoned(g)),
        }),
      ],
      gossip: [gossip, r('Понятно. | I see.', 'menu')],
    },
  },

  post4: {
    // Any entry for `q_compass` changes his greeting, finished or not, and also hides the question
    // about the tapping. The entry can come from this post or from Vadik himself, because `heals`
    // starts the quest too.
    start: () => 'menu',
    nodes: {
      menu: [
        (g) =>
          g.quests.q_compass
            ? 'Четвёртый слушает. У нас тихо. | Post Four, listening. All quiet.'
            : 'Четвёртый слушает. Тихо... Отставить. Опять стучит. | Post Four, listening. Quiet... Belay that. There’s the tapping again.',
        r('Кто стучит? | Who is tapping?', 'pipe', { when: fresh('q_compass') }),
        r('А где посты один, два и три? | Where are Posts One, Two and Three?', 'posts'),
        r('Что делать, если небо покраснеет? | What do I do if the sky turns red?', 'sky'),
        bye,
      ],
      pipe: [
        'Труба под насыпью, за мостом. Азбукой. «Вадик. Нога. Холодно». Третьи сутки. Вчера слов было больше. | A pipe under the embankment, beyond the bridge. In code. “Vadik. Leg. Cold.” Third day. Yesterday there were more words.',
        r('Дойду до него. | I’ll get to him.', undefined, { act: begins('q_compass') }),
        r('Не сейчас. | Not now.'),
      ],
      posts: [
        'Первый замолчал в марте. Второй летом. Третий отвечает. Голос не его. | One went silent in March. Two, in the summer. Three answers. It isn’t his voice.',
        r('И ты с ним говоришь? | And you talk to it?', 'three'),
      ],
      three: [
        'Каждый час. Пока говорю, оно сидит там. | Every hour. As long as I talk, it stays where it is.',
        r('Понял. | Understood.', 'menu'),
      ],
      sky: [
        'Под крышу. Под любую. Бегом. Кто успел сказать «красиво», того я не дозвался. | Get under a roof. Any roof. Run. Those who had time to say how beautiful it was never answered again.',
        r('Понял. | Understood.', 'menu'),
      ],
    },
  },

  colander: {
    // The first test also covers a player who already carries the lid while the quest is still
    // open. It has to come before the test for an active quest, or Colander would go on to the
    // 'lid' page and could be talked out of a second one. With neither the quest nor the lid there
    // is only small talk.
    start: (g) => (isDone(g, 'q_lid') || has(g, 'lid') ? 'after' : isActive(g, 'q_lid') ? 'lid' : 'hello'),
    nodes: {
      hello: [
        'Чего смотришь? Это броня, понял? Мне сам Шпала сказал: с тобой, говорит, хоть на автобазу! Ну... он сказал «сиди тут». Но как сказал! | What are you looking at? It’s armour, all right? Sleeper told me himself: with you, he said, I’d take the depot! Well... he said “stay here”. But the way he said it!',
        asks,
        bye,
      ],
      lid: [
        'Не отдам! Мне вот сюда ударило, я лежу, думаю: всё. А не всё! Я в ней сплю теперь. Тебе-то чего, ты большой. | You can’t have it! It hit me right here, and I lay there thinking, that’s it. And it wasn’t! I sleep in it now. What do you care, you’re grown up.',
        r('Вот куртка, она лучше. | Take this jacket, it’s better.', 'swap', { when: hasSpareSuit, act: swapSuit }),
        r('Рая за тебя боится. | Raya’s afraid for you.', 'shame'),
        r('Отдай. | Hand it over.', 'shame'),
        r('Поищу тебе одежду. | I’ll find you something to wear.'),
      ],
      swap: [
        'С подкладкой... Это мне? Насовсем? Да забирай ты эту крышку, я б её и так отдал. Потом. Когда-нибудь. | It’s lined... Is it for me? To keep? Take the stupid lid, I’d have given it back anyway. Later. Some day.',
        r('Носи. | Wear it.'),
      ],
      shame: [
        'За меня?.. Она мне всегда со дна наливает, где гуща. На, неси. Только скажи, что я сам отдал. | For me...? She always ladles mine from the bottom, where it’s thick. Here, take it. Only tell her it was my idea.',
        r('Скажу. | I’ll tell her.', undefined, { act: (g) => void addItem(g, { id: 'lid' }) }),
      ],
      after: [
        ({ flags }) =>
          flags.gave_jacket
            ? 'Видал, рукава? Это на вырост! Мне Шпала сказал: теперь тебя и за забор можно! Ну... он сказал «дрова неси». Но как сказал! | See the sleeves? That’s for growing into! Sleeper told me I’m fit to go over the fence now! Well... he said “fetch the wood”. But the way he said it!'
            : 'Без неё легко. И спине холодно... Я у забора пригибаюсь, и ничего. Ты только ей не говори, что я пригибаюсь. | It’s light without it. And my back’s cold... I duck when I’m by the fence, and it’s all right. Only don’t tell her that I duck.',
        asks,
        bye,
      ],
      gossip: [gossip, bye],
    },
  },

  artist: {
    // Both the boot and the open quest are needed for 'back'. A boot picked up before the artist
    // has asked for it leads to 'hello', where the errand can be taken, and the next talk then
    // starts at 'back'. Once the quest is done the boot no longer matters.
    start: (g) => (has(g, 'boot') && isActive(g, 'q_boot') ? 'back' : isDone(g, 'q_boot') ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Меня, понимаете, тащили из болота за руки, втроём, и сапог там остался, левый, и бог бы с ним... Но оттуда пишут. Каждый месяц открытка. И почерк мой. | They pulled me out of the bog by my arms, you see, three of them, and one boot stayed behind, the left one, and that would be nothing... But somebody writes from there. A postcard every month. In my own hand.',
        r('Найду ваш сапог. | I’ll find your boot.', 'thanks', { when: fresh('q_boot'), act: begins('q_boot') }),
        r('Что пишут? | What do they say?', 'card'),
        bye,
      ],
      card: [
        '«Погода чудесная. Не приезжай». А в последней... вот, прочтите сами, я её переворачиваю на ночь: «Кто это живёт у меня дома?» | “Lovely weather. Do not come.” And the last one... here, read it yourself, I turn it face down at night: “Who is that living in my house?”',
        r('Положить открытку. | Put the card down.', 'hello'),
      ],
      thanks: [
        'У насосной, где лягушки, там настил и две ольхи. Я бы сам пошёл, я трижды выходил... А вдруг мы с ним встретимся? | By the pump house, where the frogs are, there’s some planking and two alders. I’d go myself, I have set out three times... But what if we met?',
        bye,
      ],
      back: [
        'Он внутри тёплый. Потрогайте. Семь лет в воде, и тёплый, будто минуту как сняли... Так кого же из нас тогда вытащили? | It’s warm inside. Feel it. Seven years in the water, and it’s warm, as if somebody had only just taken it off... Then which of us did they pull out?',
        r('Вас. Наденьте. | You. Put it on.', 'after', {
          // Ending 0 pays 350 roubles and a 'feather'. It goes straight on to the 'after' page,
          // whose text tells ending 1 from everything else.
          act: (g) => void (takeFrom(g, 'boot') && settle(g, 'q_boot', 0, 350, [['feather']])),
        }),
        r('Не знаю. Отнесу обратно. | I don’t know. I’ll take it back.', 'sad', {
          // Ending 1 takes the boot as well, although the player says he will carry it back. It
          // gives no money, only a 'pip' and two of 'antirad'.
          act: (g) => void (takeFrom(g, 'boot') && settle(g, 'q_boot', 1, 0, [['pip'], ['antirad', 2]])),
        }),
      ],
      sad: [
        'Да, да, вы правы, конечно. Отнесите. И правый возьмите, ему там в одном холодно... А это прислали мне с открыткой. Пусть будет у вас. | Yes, yes, of course, you’re right. Take it back. And take the right one, too, he must be cold in one boot... And this came with a postcard. You had better have it.',
        bye,
      ],
      after: [
        ({ flags }) =>
          flags.q_boot === 1
            ? 'Пишу его. По пояс в воде, обут, и лицо такое... отдохнувшее. Открыток больше нет. А я, знаете, каждое утро хожу смотреть. | I’m painting him. Up to his waist in water, with his boots on, and such a... rested face. The postcards have stopped. And every morning, you know, I go and look.'
            : 'Пишу автопортрет. Сажусь к зеркалу, веду линию, всё похоже... А смотрит он не на меня. | I’m painting myself. I sit down at the mirror, I draw the line, it’s a good likeness... But it isn’t looking at me.',
        asks,
        bye,
      ],
      gossip: [gossip, bye],
    },
  },

  klava: {
    // Carrying the letter is enough to get this page; the quest is not asked about. The 'letter'
    // page offers two ways to hand it over and no farewell, so the choice is put each time she is
    // spoken to until the letter is gone.
    start: (g) => (has(g, 'letter') ? 'letter' : 'hello'),
    nodes: {
      hello: [
        'Почта... Писем нету, милый. Отсюда люди пишут, а сюда приходят одни ответы. | Post office... No letters, dear. People write from here. All that ever comes is answers.',
        r('Ответы на что? | Answers to what?', 'who'),
        r('Кто их приносит? | Who brings them?', 'bearer'),
        asks,
        bye,
      ],
      who: [
        'А кто ж знает. Мне вот пришло: «Да, Клавочка, конечно, прощаю». А я никому не писала. Хожу теперь и думаю, кому бы написать. | Who knows. I got one myself: “Yes, Klava dear, of course I forgive you.” And I hadn’t written to anybody. Now I go about wondering who I ought to write to.',
        bye,
      ],
      bearer: [
        'Утром лежат, а марки ещё мокрые. Говорят, Почтальон. Он на Свалке ходит, и только пока ты на него не глядишь. Встретишь, так гляди, миленький. Хоть слёзы потекут, гляди. | They’re there in the morning, and the stamps are still wet. The Postman, they say. He’s about on the Dump, and he only walks while you’re not looking. If you meet him, look, dear. Even if your eyes run, keep looking.',
        bye,
      ],
      letter: [
        'От Пуговкина? Маме?.. И заклеено-то плохо, торопился мальчик. Может, одним глазком? Мне ведь никто не пишет. | From Pugovkin? To his mum...? It’s badly sealed, the boy was in a hurry. Just a peep, shall we? Nobody ever writes to me.',
        r('Запечатанным. | Sealed, please.', 'sealed', {
          // Ending 0, the sealed letter, pays in goods and no money. Its larger reward is
          // elsewhere: Borkalin lets the player over the bridge without paying when
          // `flags.q_letter` is exactly 0, and Pugovkin tells of his mother's answer.
          act: (g) => void (takeFrom(g, 'letter') && settle(g, 'q_letter', 0, 0, [['medkit_army'], ['545']])),
        }),
        r('Ну, одну строчку. | Well, just a line.', 'read', {
          // Ending 1 gives 150 roubles at once and no goods, but it shuts the free crossing and
          // changes how Pugovkin speaks to the player afterwards.
          act: (g) => void (takeFrom(g, 'letter') && settle(g, 'q_letter', 1, 150)),
        }),
      ],
      sealed: [
        'Да. Да, прости ты меня, дуру. Вот, он тому оставил, кто донесёт. Всё, что было, отдал. | Yes. Yes, forgive me, I’m a fool. Here, he left this for whoever would bring it. It’s all he had.',
        bye,
      ],
      read: [
        '«Мам, если придёт бумага, что я пропал, ты не верь. Я здесь. Просто далеко»... Ой, зачем мы. Возьми, он тут на марку вложил. Марка у меня своя есть. | “Mum, if a paper comes and says I’m missing, don’t you believe it. I’m here. It’s just far away.”... Oh, why did we. Take this, he’d put it in for the stamp. I’ve got a stamp of my own.',
        bye,
      ],
      gossip: [gossip, bye],
    },
  },

  // ── The team ──
  shpala: {
    // Outside the quest for Quillan there is only idle talk. While it runs, the plan can be
    // discussed until `atp_attack` is set, after which he has no time for words and the offer to
    // storm the depot is not repeated.
    start: (g) => (isActive(g, 'q_quillan') ? (g.flags.atp_attack ? 'fight' : 'plan') : 'idle'),
    nodes: {
      idle: [
        (g) =>
          g.flags.quillan_free
            ? 'Вытащили. Теперь и Саня может спать. Первый. | We got him out. Sanya can sleep now. The First.'
            : 'Сидим. Ждём. | We sit. We wait.',
        asks,
        bye,
      ],
      plan: [
        'Ворота. Двор. Человек восемь. Квиллан в гараже, в задней. Мы тут уже были, в мае. Тогда пошли сразу. | The gate. A yard. Eight men or so. Quillan’s in the garage, back room. We’ve been here before, in May. That time we went straight in.',
        r('Штурмуем. | We storm it.', 'go', { act: attackAtp }),
        r('А без стрельбы? | And without shooting?', 'talk'),
        r('Ждите. | Wait here.'),
      ],
      talk: [
        'У ворот Шлюз. Жадный. Можно купить. Или обойди: с той стороны дыра в заборе, за гаражом лестница, на крыше люк. Саня так и хотел. Я не послушал. | Sluice is on the gate. He’s greedy. He can be bought. Or go round: there’s a hole in the fence on the far side, a stair behind the garage, a hatch in the roof. That’s how Sanya wanted it. I didn’t listen.',
        r('Всё-таки штурмуем. | We storm it after all.', 'go', { act: attackAtp }),
        r('Попробую тихо. Ждите. | I’ll try it quietly. Wait here.'),
      ],
      go: [
        'За мной держись. Я длинный, в меня целят первым. Копейка, считай. | Stay behind me. I’m tall, they aim at me first. Copeck, count.',
        r('Пошли. | Go.'),
      ],
      fight: ['Вниз! Голову! Потом! | Down! Get your head down! Later!', bye],
      gossip: [gossip, bye],
    },
  },
  kopeyka: {
    start: () => 'count',
    nodes: {
      count: [
        'Триста девяносто восемь, триста девяносто девять... Подожди, не говори, дай до четырёхсот. | Three hundred and ninety-eight, ninety-nine... Wait, don’t talk, let me get to four hundred.',
        r('Поделишься патронами? | Can you spare some rounds?', 'gift', { once: true, act: (g) => give(g, '9x18', 2) }),
        r('Считай дальше. | Carry on.'),
      ],
      gift: [
        'Бери. Не жалко. Я их считаю, чтоб нас не считать. | Take them. I don’t mind. I only count them so I don’t have to count us.',
        bye,
      ],
    },
  },
  vtoroy: {
    start: () => 'hello',
    nodes: {
      hello: ['Саня. | Sanya.', r('Почему Второй? | Why the Second?', 'first'), bye],
      first: ['Первый в мае первым пошёл. | In May the First went first.', r('Прости. | I’m sorry.', 'third'), bye],
      third: [
        'Да ладно. Сапоги мне отдал накануне. Жмут, говорит. А они не жмут. | It’s all right. He gave me his boots the night before. They pinch, he said. They don’t.',
        bye,
      ],
    },
  },
  lopukh: {
    start: () => 'hello',
    nodes: {
      hello: [
        'Тише... Ты на полыни стоишь. Сойди, она тебе ещё пригодится. | Hush... You’re standing on wormwood. Step off it, you’ll be needing it.',
        r('Дай чего-нибудь в дорогу. | Give me something for the road.', 'drops', {
          once: true,
          // The gift is tied to this reply, not to the page it leads to, so it is handed over as
          // the choice is made. `once` marks it in place of a flag of its own among the game's
          // flags.
          act: (g) => give(g, 'drops', 2),
        }),
        r('Что растёт в Кислом Саду? | What grows in the Sour Orchard?', 'orchard'),
        bye,
      ],
      drops: [
        'Две капли. Третью не надо. С третьей дом снится, и человек потом никуда не идёт. | Two drops. Not three. With the third you dream of home, and then you don’t go anywhere.',
        bye,
      ],
      orchard: [
        'Яблони. В ноябре цветут. В костюме можно, недолго, пока песню про себя споёшь. Косточку увидишь, бери. Яблоко увидишь, уходи. | Apple trees. They flower in November. You can go in with a suit on, not for long, one song sung to yourself. If you see a pip, take it. If you see an apple, get out.',
        bye,
      ],
    },
  },

  // ── The depot ──
  sluice: {
    // Three ways lead to an open gate: paying 250, giving up everything, or being known. Each
    // calls `openDepot`, and from the moment `atp_open` is set he only says where Quillan is, so
    // the toll is not asked again.
    start: (g) => (g.flags.atp_open ? 'open' : 'hello'),
    nodes: {
      hello: [
        'Далеко собрался? Там стой. Руки покажи... Ага. Ну, чего притащился? | Going somewhere? Stop there. Let’s see your hands... Right. So what d’you want?',
        r('Пройти. Сколько? | To go in. How much?', 'price'),
        r('Ты обо мне слышал. | You’ve heard of me.', 'heard', { when: (g) => g.stats.rating >= 60 }),
        r('Ошибся воротами. | Wrong gate.'),
      ],
      price: [
        'Триста. Улыбнёшься, возьму двести пятьдесят. Люблю, когда мне улыбаются. Ну? Зубы покажи. | Three hundred. Smile, and I’ll take two fifty. I like it when people smile at me. Well? Let’s see your teeth.',
        r('Улыбнуться и заплатить 250. | Smile and pay 250.', 'open', {
          when: pays(250),
          // The paying reply needs `pays(250)` and the reply for having too little needs its
          // opposite, so exactly one of the two is shown: at 250 roubles the first, at 249 the
          // second.
          act: (g) => {
            // The written price of 250 stands three times, in the reply's words, in its test and
            // here. They have to be changed together, because `pay` itself does not check.
            pay(g, 250);
            openDepot(g);
          },
        }),
        r('Нет таких денег. | I haven’t got that much.', 'poor', { when: not(pays(250)) }),
        r('Подумаю. | I’ll think about it.'),
      ],
      poor: [
        'А сколько есть? Всё сюда, на землю. И отойди. Дальше. Я сам подниму. | How much have you got? Put it all down there, on the ground. Now step back. Further. I’ll pick it up myself.',
        r('Отдать всё. | Give him everything.', 'open', {
          // No test on this reply: anything from 0 to 249 roubles is accepted, so a player without
          // money can still get in by this way.
          act: (g) => {
            // The sum is read before `pay` subtracts it, so the money ends at exactly 0.
            pay(g, g.money);
            openDepot(g);
          },
        }),
        r('Обойдусь. | No.'),
      ],
      heard: [
        'Погоди... Это про тебя, что ли, вчера у костра... Проходи. Я тебя не видел. И сестру мою в деревне ты не знаешь, понял? | Hang on... Was it you they were on about at the fire last night... Go in. I never saw you. And you don’t know my sister in the village, got that?',
        r('Не знаю. | I don’t know her.', undefined, { act: openDepot }),
      ],
      open: [
        'Иди. В гараже он, в задней. Живой. Шеф велел, чтоб говорить мог. | Go on. He’s in the garage, at the back. He’s alive. The boss wants him able to talk.',
        bye,
      ],
    },
  },
  tariff: {
    // An agreement is looked for before Quillan's freedom. Once he has been fetched after a deal
    // both are true, and in the other order Tariff would reproach a paying guest with having
    // stolen him. 'late' is therefore left for those who freed Quillan without either paying or
    // promising.
    start: ({ flags }) => (flags.tariff_guest || flags.tariff_word ? 'agreed' : flags.quillan_free ? 'late' : 'hello'),
    nodes: {
      hello: [
        'Здравствуйте. Сядьте, вы бежали. Сядьте, я сказал. Вот так. Вы никогда не прикидывали, сколько стоите? Напрасно. Остальные уже прикинули. | How do you do. Sit down, you’ve been running. I said sit down. There. Have you never worked out what you are worth? You should. Everybody else has.',
        r('Сколько за Квиллана? | How much for Quillan?', 'ransom'),
        r('Зачем он вам? | What do you want with him?', 'bill'),
        bye,
      ],
      bill: [
        'Он дошёл до того окна и вернулся. Снял тридцать шесть кадров. Я прошу у него один, последний. Он говорит, не вышло. Он плохо лжёт, у него руки честные. | He got to that window and came back. He took thirty-six frames. I ask him for one, the last. He says it didn’t come out. He’s a poor liar; he has honest hands.',
        r('Зачем вам последний? | Why the last one?', 'leave'),
      ],
      leave: [
        'Там, говорят, человеку показывают, сколько за него дали. Меня однажды продали, мальчиком, за корову. Хочу знать, выросла ли цена. | They say that there a man is shown what was given for him. I was sold once, as a boy, for a cow. I want to know whether the price has gone up.',
        r('Я иду туда. Узнаю и скажу. | I’m going there. I’ll find out and tell you.', 'deal', { act: givesWord }),
      ],
      ransom: [
        'Восемьсот. Или скажите мне что-нибудь, чего я ещё не слышал. Этого мне давно никто не платил. | Eight hundred. Or tell me something I haven’t heard before. It’s a long time since anybody paid me that.',
        r('Заплатить 800. | Pay 800.', 'paid', {
          when: pays(800),
          // Paying buys more than the word does. `givesWord` only opens the depot, while this also
          // raises goodwill with the bandits by 120, marks the player as a guest and calms the
          // bandits.
          act: (g) => {
            pay(g, 800);
            g.addGoodwill('bandit', 120);
            // Brings later talks to the 'agreed' page just as `tariff_word` does. There the
            // absence of `tariff_word` makes Tariff say they are quits instead of asking for a
            // figure.
            g.flags.tariff_guest = true;
            openDepot(g);
            // Follows the payment, the goodwill and the open gate, so the men are calmed when the
            // bargain is already in force.
            calmBandits(g);
          },
        }),
        r('Я сам иду к окну. | I’m going to the window myself.', 'deal', { act: givesWord }),
      ],
      deal: [
        'Забирайте. Вернётесь, назовёте мне цифру. Солжёте, я услышу: у меня на это слух. Идите, пока вы мой гость. | Take him. When you come back you will name me the figure. If you lie I shall hear it, I have an ear for that. Go, while you are still my guest.',
        bye,
      ],
      paid: [
        'Не торгуясь... Забирайте. И ходите по дороге спокойно, на этом берегу и на том: мои люди вас не тронут, за вас уплачено. Вы теперь дороже коровы. | No haggling... Take him. And walk the road in peace, on this bank and the other: my people will not touch you, you are paid for. You are worth more than a cow now.',
        bye,
      ],
      agreed: [
        ({ flags }) =>
          !flags.quillan_free
            ? 'Мы договорились. Он в гараже, в задней комнате. Провожать не стану: кто провожает, тот жалеет, а это скидка. | We have agreed. He is in the garage, in the back room. I shall not see you off: whoever sees people off is sorry, and that is a discount.'
            : flags.tariff_word
              ? 'Ушёл и не обернулся. Правильно. Вы мне должны цифру. Я записал, и вы запишите. | He left and did not look back. Quite right. You owe me a figure. I have written it down; do the same.'
              : 'Ушёл и не обернулся. Правильно. Мы в расчёте. Неприятное чувство, не находите? | He left and did not look back. Quite right. We are quits. A disagreeable feeling, don’t you find?',
        bye,
      ],
      late: [
        'Увели. У меня здесь восемь человек, и каждому я платил за то, чтобы он не спал... Ничего. Теперь я знаю, сколько они стоят. | You have taken him. I have eight men here, and each of them was paid to stay awake... Never mind. Now I know what they are worth.',
        bye,
      ],
    },
  },
  quillan: {
    // Serves both places where he can be met: tied up in the depot and, once the flag is set, at
    // liberty. The flag also changes what Barterov, Shpala and Tariff say.
    start: (g) => (g.flags.quillan_free ? 'free' : 'hello'),
    nodes: {
      hello: [
        'Фонарь опусти, глаза отвыкли... Ты от Бартерова? Девятый день. Я на стене черчу, а они стирают. | Lower that torch, my eyes aren’t used to it... Did Barterov send you? Nine days. I scratch them on the wall, and they rub them out.',
        r('От него. Уходим. | He did. We’re leaving.', 'go'),
        r('Почему не сбежал? | Why didn’t you run?', 'why'),
      ],
      why: [
        'Верёвка чепуха, я её в первую ночь перетёр. Просто пока я привязан, я точно здесь. А не там. Поймёшь, когда увидишь последний кадр. | The rope’s nothing, I’d worn through it the first night. But while I’m tied up I know I’m here. And not there. You’ll understand when you see the last frame.',
        r('Пойдём. Вместе. | Come on. Together.', 'go'),
      ],
      go: [
        'Вспышку бери. Батареек в ней нет, там плёнка, её они и искали, умники. Отдай Бартерову в руки. А я в деревню. К костру сяду. Где людей побольше. | Take the flash lamp. There are no batteries in it, that’s where the film is, they’ve had it on the shelf all along. Put it in Barterov’s own hands. I’m off to the village. I’ll sit by the fire. Where there are people.',
        r('Развязать. | Untie him.', undefined, { act: freeQuillan }),
      ],
      free: [
        'Живой! Стой так, свет на тебе хороший... Нет, не сниму. Кого я тут снял, те все на карточках и остались. | You’re alive! Stand like that, the light on you is good... No, I won’t take it. Everybody I took here is only on paper now.',
        r('Что на последнем кадре? | What’s on the last frame?', 'frames'),
        bye,
      ],
      frames: [
        'Окно. И в окне я, с той стороны. Машу. А я туда не доходил. | A window. And in the window me, on the other side. Waving. And I never got that far.',
        bye,
      ],
    },
  },

  // ── The bridge ──
  borkalin: {
    // One flag covers all three ways across, so money, the letter and the tin lead to the same
    // 'paid' page and no further toll is asked.
    start: (g) => (g.flags.bridge_paid ? 'paid' : 'hello'),
    nodes: {
      hello: [
        'Стоять. Лейтенант Боркалин, пост «Мост». Проход пятьсот. Не мне. Хлеб не везут с августа, а у меня восемь ртов. | Halt. Lieutenant Borkalin, Bridge Post. Five hundred to cross. Not for me. There’s been no bread since August, and I’ve got eight mouths.',
        r('Заплатить 500. | Pay 500.', 'paid', {
          when: pays(500),
          // The money goes first and `bridgePaid` does the rest, as it does for the letter and the
          // tin. This way the soldiers are called off in the same manner whatever the price was.
          act: (g) => {
            pay(g, 500);
            bridgePaid(g);
          },
        }),
        r('Письмо Пуговкина дошло. | Pugovkin’s letter has got there.', 'letter', {
          // Strict on purpose: 0 means the letter was delivered sealed. An unset flag means it has
          // not been delivered, and 1 that it was read; in both cases this free crossing is not
          // offered.
          when: (g) => g.flags.q_letter === 0,
        }),
        r('Есть банка мяса. | I’ve got a tin of meat.', 'tourist', { when: carries('tourist') }),
        r('Почему вы на обоих берегах? | Why do you hold both banks?', 'why'),
        bye,
      ],
      why: [
        'На том стоял Рогов. В полночь давал ракету, я отвечал. Девятого июля ракеты не было. Стою за двоих. Вопросы? | Rogov had the other one. At midnight he’d send up a flare, and I’d answer. On the ninth of July there was no flare. I’m standing in for him. Any questions?',
        r('Никак нет. | No, sir.', 'hello'),
      ],
      letter: [
        'Дошло?.. Ему две недели кусок в горло не лез. Пуговкин! Ко мне! Бегом, чёрт тебя... Дошло, слышишь? А ты проходи. Сегодня без денег. | It got there...? He hasn’t been able to eat for two weeks. Pugovkin! Over here! Run, damn you... It got there, d’you hear? You go on across. No money today.',
        r('Спасибо, лейтенант. | Thank you, Lieutenant.', undefined, { act: bridgePaid }),
      ],
      tourist: [
        'Тихо. Не открывай. Не при них, на запах сбегутся... Дай сюда. Поделю. | Quiet. Don’t open it. Not in front of them, they’ll smell it... Give it here. I’ll share it out.',
        r('Отдать банку. | Give him the tin.', 'fed', {
          // The page with this reply is reached only through one that requires a tin in the bag,
          // so the result of taking it is not looked at. Keeping the tin leads back to 'hello',
          // where paying is still possible.
          act: (g) => {
            takeFrom(g, 'tourist');
            bridgePaid(g);
          },
        }),
        r('Самому нужна. | I need it myself.', 'hello'),
      ],
      fed: ['По ложке выйдет. Проходи... Мне? Я ел. | It’ll be a spoon each. Go on across... Me? I’ve eaten.', bye],
      paid: [
        'Проходи. На середине не стоять, вниз не смотреть. Позовут оттуда по имени, не отвечать. Даже если Рогов. | Go on across. Don’t stop in the middle, don’t look down. If something calls you by name, don’t answer. Even if it’s Rogov.',
        asks,
        bye,
      ],
      gossip: [gossip, bye],
    },
  },
  pugovkin: {
    // Any entry for `q_letter` leads to 'after', so the letter is handed out once. That page then
    // tells three cases apart: read, delivered sealed, and still on the way, the last being
    // whatever is neither 1 nor 0.
    start: (g) => (g.quests.q_letter ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Дядь, а дядь! То есть, гражданин! Вы же в деревню ходите, а мне бы письмо маме, а почта там, а меня не пускают, а я с июня не писал, она ж думает невесть что! | Mister! Hey, mister! I mean, citizen! You go to the village, don’t you, only I’ve got a letter for my mum, and the post is over there, and they won’t let me off, and I haven’t written since June, and she’ll be thinking all sorts!',
        r('Давай, отнесу. | Give it here, I’ll take it.', 'thanks', {
          // The item and the quest are given together. Klava looks only for the letter and
          // Pugovkin only for the quest, so leaving one out would let the two of them disagree
          // about whether the errand had begun.
          act: (g) => {
            addItem(g, { id: 'letter' });
            startQuest(g, 'q_letter');
          },
        }),
        r('Не по пути. | It’s not on my way.'),
      ],
      thanks: [
        'Клаве на почту! Только не читайте, ладно? Там ничего такого нет. Просто не читайте, и всё. | To Klava at the post office! Only don’t read it, all right? There’s nothing in it. Just don’t, that’s all.',
        bye,
      ],
      after: [
        (g) =>
          g.flags.q_letter === 1
            ? 'Вы его прочитали, да?.. Мне теперь первому наливают и в глаза не смотрят. Лучше бы смеялись. | You read it, didn’t you...? They serve me first now, and they won’t look at me. I’d rather they laughed.'
            : g.flags.q_letter === 0
              ? 'Ответила! Одно слово написала: «Ешь». Вот, смотрите, её рука, и хвостик у «ш» её! | She answered! She wrote one word: “Eat.” Look, that’s her hand, that’s the way she does her t!'
              : 'Ну что, отнесли? Нет ещё? Ну ничего, я подожду, я тут каждый день. | Well, did you take it? Not yet? That’s all right, I’ll wait, I’m here every day.',
        bye,
      ],
    },
  },
  babushka: {
    // Tested from the latest state back: the map has been marked, then something hot has been
    // promised, then nothing yet. The marks are checked first because the quest keeps an entry
    // that the second test could also match.
    start: (g) => (g.flags.babushka_marks ? 'after' : g.quests.q_tea ? 'tea' : 'hello'),
    nodes: {
      hello: [
        'Не ходи туда. | Don’t go there.',
        r('Куда? | Where?', 'where'),
        r('Хорошо, не пойду. | All right, I won’t.'),
      ],
      where: [
        'Туда. И туда. Показала бы на карте, да пальцы не гнутся, застыли. | There. And there. I’d show you on the map, only my fingers won’t bend, they’re frozen.',
        r('Принесу горячего. | I’ll bring you something hot.', 'tea', { act: begins('q_tea') }),
        bye,
      ],
      tea: [
        'Пришёл... Они тоже говорили, что придут. | You came... They said they’d come, too.',
        r('Термос чая. | A flask of tea.', 'marks', {
          when: carries('tea'),
          // Tea leads to ending 0, no money and two of 'milk'. The flag holds the word 'tea'
          // rather than `true`, which keeps the two kinds of marks apart, while `start` above
          // needs only to know that it is set.
          act: (g) => {
            takeFrom(g, 'tea');
            // By her words, this map shows where not to go. The vodka writes a different value in
            // the same flag, so there is one set of marks or the other, and whichever is brought
            // first settles it.
            g.flags.babushka_marks = 'tea';
            settle(g, 'q_tea', 0, 0, [['milk', 2]]);
          },
        }),
        r('Водка. Солдаты передали. | Vodka. From the soldiers.', 'sings', {
          when: carries('vodka'),
          // Vodka leads to ending 1 with 90 roubles and a 'button'. That is the same item id that
          // Kesha's reply looks for, so this talk is one way to come by what he and Barterov are
          // asking about.
          act: (g) => {
            takeFrom(g, 'vodka');
            // With this value her words also name a place worth going to, not just places to keep
            // away from.
            g.flags.babushka_marks = 'vodka';
            settle(g, 'q_tea', 1, 90, [['button']]);
          },
        }),
        r('Ещё иду. | I’m on my way.'),
      ],
      marks: [
        'Давай карту. Сюда не ходи, здесь Коля. Сюда не ходи, здесь Миша. Это лужа. Туда тоже не ходи, сынок. | Give me your map. Don’t go here, this is Kolya. Don’t go here, this is Misha. That’s a puddle. Don’t go there either, son.',
        bye,
      ],
      sings: [
        'Ох, хороша. Коля такую брал... Вот он, тут. Миша тут. А сюда сходи. Они сюда хотели и не успели. Говорят, красиво. | Oh, that’s good. Kolya used to buy this one... That’s him, here. That’s Misha. But do go here. They wanted to, and never got that far. It’s beautiful, they say.',
        bye,
      ],
      after: [
        'Не ходи туда... А, это ты. Ходишь ещё. Ну, ходи, ходи. | Don’t go there... Oh, it’s you. Still walking. Well, walk, dear, walk.',
        bye,
      ],
    },
  },

  // ── Beyond the river, and at the mill ──
  miller: {
    // 'clear' needs the quest still open and the dogs dealt with. The flag is compared with
    // `undefined` because 0 is a real outcome, the one where they were killed; a truth test would
    // leave the miller saying that they still bark. Once the quest is done the dam talk follows,
    // and any other entry means he is waiting.
    start: (g) =>
      isActive(g, 'q_mill') && g.flags.mill_clear !== undefined
        ? 'clear'
        : isDone(g, 'q_mill')
          ? 'after'
          : g.quests.q_mill
            ? 'wait'
            : 'hello',
    nodes: {
      hello: [
        'Мельница моя. И собаки мои. Нас автобусами вывозили, а их не брали. Я вернулся, а они не узнают. | The mill’s mine. The dogs are mine, too. They took us out in buses, and dogs weren’t allowed. I’ve come back, and they don’t know me.',
        r('Помогу с собаками. | I’ll help you with the dogs.', 'how', { act: begins('q_mill') }),
        r('Может, не надо их трогать. | Perhaps let them be.'),
      ],
      how: [
        'Можно из ружья. Я пробовал, не смог. А можно колбасы кинуть поближе и отойти. Белоухая первая возьмёт. Она Пальмина внучка. | There’s the gun. I tried, I couldn’t. Or throw some sausage near them and step back. The one with the white ear will take it first. Her grandmother was my Palma.',
        bye,
      ],
      wait: [
        'Лают ещё. Голоса те же. Глаза закрою, и будто дома. | Still barking. It’s the same voices. If I shut my eyes it’s as if I were home.',
        bye,
      ],
      clear: [
        (g) =>
          g.flags.mill_clear === 1
            ? 'Подошла. Руку понюхала. Легла... Ты иди. Пыль тут, в глаза летит. | She came up. Smelt my hand. Lay down... You go on. It’s the dust here, it gets in my eyes.'
            : 'Тихо стало... Покажи, где лежат. Я сам закопаю. | It’s gone quiet... Show me where they are. I’ll bury them myself.',
        r('Постоять рядом. | Stand beside him for a while.', undefined, {
          // Ending 1 is for the dogs that were fed and came to him, and any other recorded outcome
          // becomes 0. The reward does not depend on it: 300 roubles, two of '12slug' and two of
          // 'bread' either way.
          act: (g) =>
            settle(g, 'q_mill', g.flags.mill_clear === 1 ? 1 : 0, 300, [
              ['12slug', 2],
              ['bread', 2],
            ]),
        }),
      ],
      after: [
        'По плотине ходи, когда надо. Я на ночь фонарь вешаю. | Use the dam whenever you need to. I hang a lantern out at night.',
        bye,
      ],
    },
  },
  pump: {
    start: () => 'hello',
    nodes: {
      hello: [
        'Колено с утра ноет. К дождю, к гостю или к худшему, оно не говорит. Ну, раз ты гость, уже легче. | My knee’s been aching since morning. It means rain, or a visitor, or worse, it won’t say which. Well, if you’re the visitor, that’s a load off my mind.',
        r('Что на болоте? | What is in the bog?', 'bog'),
        r('Есть где переждать? | Is there any shelter?', 'rest'),
        bye,
      ],
      bog: [
        'Увидишь асфальт, ровный такой, два на два, и музыка играет, не вставай на него. Наверх он везёт, а вниз я никого не видел. И жаба. Говорит голосом, каким нас увозили. Надуется, отходи в сторону, плюнет. | If you see a bit of asphalt, nice and level, two metres square, with music playing, don’t step on it. It takes people up. I never saw one come down. And there’s the toad. It’s got the voice that sent us to the buses. When it swells, get out of the way, it spits.',
        bye,
      ],
      rest: [
        'Внизу сухо. Там под насосом ящик, мужик один оставил, просил приглядеть до вечера. Я четыре года приглядываю... Бери уж. Он бы пришёл. | It’s dry below. There’s a box under the pump, some fellow left it and asked me to mind it till evening. I’ve been minding it four years... You may as well have it. He’d have come by now.',
        bye,
      ],
    },
  },
  compass: {
    // Until the quest is done he stays on the first page, even when the player has already
    // promised to come back with a kit. The replies there sort out whether there is anything to
    // treat him with.
    start: (g) => (isDone(g, 'q_compass') ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Ты настоящий? Скажи что-нибудь. Трое уже приходили, садились вот тут, и все не настоящие... Вадик я. Нога. | Are you real? Say something. Three have come already, they sat down right there, and none of them was real... I’m Vadik. It’s my leg.',
        r('Вот аптечка. | Here’s a first-aid kit.', 'healed', {
          // Asks which kit would be used rather than for one fixed id, so more than one kind can
          // serve. No kit is `undefined`.
          when: (g) => medkitId(g) !== undefined,
          // The kit is looked up again when the reply is chosen, so the id passed on belongs to
          // what is in the bag at that moment. The `!` leans on the `when` above having held.
          act: (g, a) => heals(g, a, medkitId(g)!, 0),
        }),
        r('Есть только водка. | All I’ve got is vodka.', 'drunk', {
          when: both(carries('vodka'), (g) => !medkitId(g)),
          // Vodka is passed as the remedy together with ending 1. The reply is shown only when no
          // kit is carried, so a player who has both cannot spend the worse remedy by mistake.
          act: (g, a) => heals(g, a, 'vodka', 1),
        }),
        r('Вернусь с аптечкой. | I’ll come back with a kit.', undefined, { act: begins('q_compass') }),
      ],
      healed: [
        'Больно... Значит, настоящий! И я настоящий! Слушай, у меня ящик припрятан, я тебе отметил, забирай. Мне б до деревни, и всё, я оттуда ни ногой. | It hurts... So you’re real! And so am I! Listen, I’ve a box hidden away, I’ve marked it for you, take it. Let me just get to the village, and I’ll never set foot outside it again.',
        bye,
      ],
      drunk: [
        'Лей на ногу. Теперь мне... А-а! Дойду. Дойду как-нибудь. Ты только не рассказывай, с кем я тут разговаривал. | Pour it on the leg. Now me... Aah! I’ll get there. I’ll get there somehow. Only don’t tell anyone who I was talking to in here.',
        bye,
      ],
      after: [
        'Компас теперь на тебя показывает. Куда ты, туда и стрелка... Не ходил бы ты к тому окну. | My compass points at you now. Wherever you go, so does the needle... I wish you wouldn’t go to that window.',
        bye,
      ],
    },
  },

  // ── The Dump ──
  marrik: {
    // The stamp or a finished quest comes first, then a quest that has got as far as a stage. The
    // stage must be something other than 0 to count: `marrikAsks` sets 1 or 2, and both lead to
    // 'ask'. A missing entry, or one still without a stage, gives the first meeting with its
    // question about the number.
    start: (g) => (has(g, 'passmark') || isDone(g, 'q_marrik') ? 'after' : g.quests.q_marrik?.stage ? 'ask' : 'hello'),
    nodes: {
      hello: [
        'Подойди к свету и дай руку, бумага подождёт. Вот. Ты нёс это в левой. Вещи забывают хозяина, а руку помнят долго. Какой у тебя номер? | Come into the light and give me your hand, the paper can wait. There. You carried it in your left. Things forget their owner, but they remember the hand for a long time. What is your number?',
        r('Девяносто восемь. | Ninety-eight.', 'number'),
        r('Меня послал Бартеров. | Barterov sent me.', 'barterov'),
      ],
      barterov: [
        'Бартеров. То, что он потерял, стоит у меня дольше всего остального, и по утрам я поворачиваю это к солнцу. Не говори ему. А твой номер? | Barterov. What he lost has stood here longer than anything else, and in the mornings I turn it towards the sun. Don’t tell him. And your number?',
        r('Девяносто восемь. | Ninety-eight.', 'number'),
      ],
      number: [
        'Была такая. Небольшая, тёплая, я держал её целый вечер и ни о чём не думал. Потом её унесли дальше, к окну. Я поставлю печать, если принесёшь сумку Почтальона из старой почты: в ней письма, которых ждут. Или дай полторы тысячи. Но тогда я не стану смотреть тебе в лицо. | I had it here. A small thing, warm, I held it for a whole evening and thought of nothing. Then it was taken on, to the window. I will stamp your paper if you bring me the Postman’s bag from the old post office: there are people waiting for those letters. Or give me fifteen hundred. But then I will not look you in the face.',
        r('Принесу сумку. | I’ll bring the bag.', undefined, { act: marrikAsks }),
        r('Заплатить 1500. | Pay 1500.', 'stamp', {
          when: pays(1500),
          // Paying at the first meeting skips the 'ask' page, so the errand has to be opened and
          // closed in one go here.
          act: (g) => {
            // Runs before the stamp because `stamped` completes `q_marrik`, which on this path has
            // not been started yet. The same payment on the 'ask' page needs no such step, as the
            // quest is already there.
            marrikAsks(g);
            buysStamp(g);
          },
        }),
      ],
      ask: [
        'Сумка или деньги. Я не тороплю тебя. Здесь никто никого не торопит, оттого здесь и тихо. | The bag or the money. I’m not hurrying you. Nobody hurries anybody here, that is why it is so quiet.',
        r('Вот сумка. | Here’s the bag.', 'bag', { when: carries('postbag') }),
        r('Заплатить 1500. | Pay 1500.', 'stamp', {
          when: pays(1500),
          act: buysStamp,
        }),
        trade,
        asks,
        bye,
      ],
      bag: [
        'Какая тяжёлая... Двенадцать лет он нёс их и ни одного не бросил. Я разнесу. А вот этот листок о тебе. Прочесть вслух? | How heavy it is... Twelve years he carried them, and he never threw one away. I’ll take them round. And this page is about you. Shall I read it out?',
        r('Прочитай. | Read it.', 'page', {
          // Does the same as the other reply on this page; only the page that follows differs, one
          // reading the sheet aloud and the other going straight to the stamp. A change to the
          // price of the bag belongs in both.
          act: (g) => {
            takeFrom(g, 'postbag');
            // The stamping is shared with the path that pays money. There `buysStamp` sets
            // `stamp_bought` as well, and its absence here is what makes Marrik look at the player
            // afterwards.
            stamped(g);
            // The bag is worth 400 roubles besides the stamp. They are paid apart from `stamped`,
            // because the player who buys the stamp for 1500 must not get them.
            earn(g, 400);
          },
        }),
        r('Не надо. Ставь печать. | Don’t. Just stamp it.', 'stamp', {
          // Declining to hear the page costs nothing: the bag is taken, the paper stamped and the
          // 400 roubles paid just as when it is read.
          act: (g) => {
            takeFrom(g, 'postbag');
            stamped(g);
            earn(g, 400);
          },
        }),
      ],
      page: [
        '«Отдал сам. Обещал вернуться». И твоя рука. Больше на листке ничего нет, но он мокрый, а дождя у нас не было. | “Gave it up himself. Promised to come back.” And it is your hand. There is nothing else on the page, but it is wet, and we’ve had no rain.',
        r('Взять бумагу. | Take the paper.'),
      ],
      stamp: [
        'Вот и всё. Северные ворота, за ними поле. Иди по вчерашней борозде и не сходи с неё, даже если увидишь свой дом и в окне свет. | That is all. The north gate, and the field beyond it. Walk in yesterday’s furrow and do not leave it, not even if you see your own house and a light in the window.',
        bye,
      ],
      after: [
        ({ flags }) =>
          flags.stamp_bought
            ? 'Я узнал шаги. Бумага у тебя, полки слева. (Он говорит это печати и не поднимает глаз.) | I know the steps. You have your paper, and the shelves are on the left. (He says it to the stamp and does not raise his eyes.)'
            : 'Ты ещё здесь. Посиди, если трудно идти. Или посмотри на полках, может быть, что-нибудь ждало и тебя. | You are still here. Sit a while if it’s hard to go. Or look along the shelves, perhaps something has been waiting for you, too.',
        trade,
        asks,
        bye,
      ],
      gossip: [gossip, bye],
    },
  },
  pelka: {
    // A call for help outranks everything else, whatever stage the valve is at. After it comes the
    // finished errand, then a valve in the bag while he is asking for one. A valve found before
    // the errand was taken leads to 'hello', where it can be begun.
    start: (g) =>
      isActive(g, 'q_pelka')
        ? 'help'
        : isDone(g, 'q_valve')
          ? 'after'
          : has(g, 'valve') && isActive(g, 'q_valve')
            ? 'valve'
            : 'hello',
    nodes: {
      help: [
        'Не подходите! То есть сюда, сюда! Говорит Свалка! У меня собаки! Если кто-нибудь это слышит, я говорил хорошо, правда? Я хорошо говорил? | Stay back! I mean, here, over here! This is the Dump! I’ve got dogs! If anybody can hear this, I spoke well, didn’t I? Did I speak well?',
        r('Сейчас. | Hold on.'),
      ],
      hello: [
        ({ flags }) =>
          flags.q_pelka === 1
            ? 'А, слушатель! Я звал, а вы слушали! Ну хоть слушали... Теперь и этого нет: лампа села! Я говорю, а меня нет! | Ah, a listener! I called, and you listened! Well, at least you listened... Now there isn’t even that: the valve’s gone! I’m speaking, and I’m not there!'
            : 'Раз, раз, говорит Свалка... Лампа села! Я говорю, а меня нет! Вы понимаете, что это такое? Я тут стою, я говорю, а меня нет! | Testing, testing, this is the Dump... The valve’s gone! I’m speaking, and I’m not there! Do you understand what that’s like? I’m standing here, I’m speaking, and I’m not there!',
        r('Где взять лампу? | Where can I find a valve?', 'where', { when: fresh('q_valve'), act: begins('q_valve') }),
        asks,
        bye,
      ],
      where: [
        'В почтовом вагоне, там был приёмник! Только стойте на досках, умоляю вас, на досках! Предыдущий стоял на песке! | In the mail van, there was a receiver! Only stand on the boards, I implore you, on the boards! The last one stood on the sand!',
        bye,
      ],
      valve: [
        'Греется... Греется! Сейчас меня услышат все, кто ждёт. Вот список, сорок имён, кто ушёл в поле. Что я им скажу? Вы скажите, что я им скажу! | It’s warming up... It is! In a moment they’ll all hear me, everyone who’s waiting. Here’s the list, forty names, those who went into the field. What do I tell them? You tell me what I’m to tell them!',
        r('Правду. Читай имена. | The truth. Read the names.', 'truth', {
          // Ending 0 pays 300 roubles and a 'battery'. The 'after' page compares the flag with 0
          // to let him go on reading the names.
          act: (g) => void (takeFrom(g, 'valve') && settle(g, 'q_valve', 0, 300, [['battery']])),
        }),
        r('Скажи, что все живы. | Tell them they’re all alive.', 'lies', {
          // The lie is ending 1 and pays more than twice as much in money, 700 roubles against
          // 300, but gives no item.
          act: (g) => void (takeFrom(g, 'valve') && settle(g, 'q_valve', 1, 700)),
        }),
      ],
      truth: [
        '«Говорит Свалка. Абрамов Пётр. Агеева Зоя. Белых Николай...» Идите. Я просто буду читать. Без выражения. | “This is the Dump. Pyotr Abramov. Zoya Ageyeva. Nikolai Belykh...” You go on. I’ll just read it. No acting.',
        bye,
      ],
      lies: [
        '«Говорит Свалка. Всем, кто ждёт. Живы. Идут домой. Грейте ужин»... Господи, как хорошо прозвучало. Я сам поверил. Я и сам поверил! | “This is the Dump. To everyone who’s waiting. They’re alive. They’re on their way home. Put the supper on.”... God, how good it sounded. I believed it. I believed it myself!',
        bye,
      ],
      after: [
        ({ flags }) =>
          flags.q_valve === 0
            ? 'Тише, прошу вас. Я на букве «М» сбился и начал сначала. И никто не выключил. Представляете? Никто. | Hush, please. I lost my place at the letter M and began again. And nobody switched off. Can you imagine? Nobody.'
            : 'Мне отвечают! Спрашивают, к которому часу греть! Я сказал, к семи. А что надо было сказать? Вы скажите! К семи ведь, да? | They answer me! They ask what time to have it hot! I told them seven. What should I have said? You tell me! Seven, isn’t it?',
        asks,
        bye,
      ],
      gossip: [gossip, bye],
    },
  },
  lom1: {
    // The same three-way test as his brother's, so the two are always in step: both ask for the
    // key while it is carried and both speak of the outcome once it is used. The errand itself can
    // be taken only here, since the brother's first page starts nothing.
    start: (g) => (has(g, 'excavator') && isActive(g, 'q_lom') ? 'key' : isDone(g, 'q_lom') ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Отец там. Внизу. Гора поехала, и его вниз. Копаю. Брат орёт, что вбок. Ключ от экскаватора он же и уронил, к козлам в яму. Второй год лопатой. | Our father’s there. Down below. The heap slid, and he went down. I’m digging. My brother yells that it’s sideways. It was him dropped the excavator’s key, too, in the goats’ pit. Two years with a shovel.',
        r('Достану ключ. | I’ll fetch the key.', undefined, { when: fresh('q_lom'), act: begins('q_lom') }),
        bye,
      ],
      key: [
        'Ключ. Дай. Вниз шесть метров осталось. | The key. Give it here. Six metres to go. Down.',
        r('Вниз. | Down.', 'after', {
          // Digging down is ending 0: 500 roubles and the 'plumb'. There is one key and one quest
          // for both brothers, so giving it here also decides what the other will say.
          act: (g) => void (takeFrom(g, 'excavator') && settle(g, 'q_lom', 0, 500, [['plumb']])),
        }),
        r('Спрошу и брата. | I’ll ask your brother, too.'),
      ],
      after: [
        (g) =>
          g.flags.q_lom === 0
            ? 'Каска отцова. Под ней хлеб завёрнут, два куска. Нам нёс... Брат сел рядом. Молчим. | It’s his helmet. There was bread under it, wrapped up, two pieces. He was bringing it to us... My brother’s sat down here. We don’t talk.'
            : 'Вбок, значит. Он говорил. А я его два года дураком... | Sideways, then. He told me. And I’ve called him a fool for two years...',
        bye,
      ],
    },
  },
  lom2: {
    // Repeats the first brother's test on purpose: the key may be brought to either, and whoever
    // gets it decides the direction. After that neither asks for it again.
    start: (g) => (has(g, 'excavator') && isActive(g, 'q_lom') ? 'key' : isDone(g, 'q_lom') ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Да не вниз он пошёл, не вниз! Там штольня старая, вбок, он её сам крепил! Куда он побежит, если всё поехало? В штольню! Скажи ты этому лбу, он меня не слышит! | He didn’t go down, he didn’t! There’s an old gallery there, sideways, he propped it himself! Where would he run when it all came sliding? The gallery! You tell that blockhead, he doesn’t hear me!',
        r('Скажу. | I’ll tell him.'),
      ],
      key: [
        'Нашёл? Дай! Дай, я стучал туда, там пусто, там десять метров, и пусто! | You found it? Give it here! I’ve knocked on it, it’s hollow, ten metres and it’s hollow!',
        r('Копай вбок. | Dig sideways.', 'after', {
          // Digging sideways is ending 1, with the same 500 roubles but the 'bell' in place of the
          // 'plumb'. The `takeFrom` guard keeps the reward from being paid without the key.
          act: (g) => void (takeFrom(g, 'excavator') && settle(g, 'q_lom', 1, 500, [['bell']])),
        }),
        r('Подумаю. | I’ll think about it.'),
      ],
      after: [
        (g) =>
          g.flags.q_lom === 1
            ? 'Штольня! Сухая! И на стене мелом: «Ребята, я пошёл дальше». И стрелка! Понимаешь? Пошёл! Сам пошёл! | The gallery! It’s dry! And on the wall, in chalk: “Lads, I’ve gone on.” And an arrow! D’you understand? Gone on! On his own feet!'
            : 'Каску нашли, а его нет! Каска есть, а его нет! Ты слышишь, что это значит? | They found the helmet and not him! The helmet’s there and he isn’t! Don’t you hear what that means?',
        bye,
      ],
    },
  },
  ustav: {
    // While the errand is open, any one of three facts counts as carrying it out: the Postman is
    // dead, the player has his bag, or Marrik's quest is finished. The last is needed because the
    // bag leaves the player's hands when Marrik gets it, and without that test a player who went
    // to Marrik first could not report here.
    start: (g) =>
      isActive(g, 'q_post') && (g.flags.postman_dead || has(g, 'postbag') || isDone(g, 'q_marrik')) ? 'done' : 'hello',
    nodes: {
      hello: [
        'Устав, старший Стражи Знака. Стража охраняет поле от идущих и идущих от поля. Обращения принимаются в письменном виде. Бумаги нет, поэтому говорите. | Ustav, senior officer of the Vowkeep. The Vowkeep protects the field from those who walk and those who walk from the field. Requests are accepted in writing. There is no paper, so you may speak.',
        r('Есть поручение? | Any errand for me?', 'post', { when: fresh('q_post') }),
        r('Кто пашет поле? | Who ploughs the field?', 'field'),
        asks,
        bye,
      ],
      field: [
        'Согласно журналу: «Вспахано. Исполнитель не установлен. Качество удовлетворительное». Запись внесена до вспашки. | According to the log: “Ploughed. Party responsible: not established. Quality: satisfactory.” The entry was made before the ploughing.',
        bye,
      ],
      post: [
        'Поручение одно. В старой почте находится Почтальон. Передвигается, когда на него не смотрят. Вручил мне повестку: явиться вчера. Одиннадцатую ночь не сплю, что прошу приобщить. Избавьте нас от него или его от сумки. | There is one errand. A Postman is located in the old post office. He moves when not observed. He served a summons on me: to appear yesterday. I have not slept for eleven nights, which I ask to have noted. Rid us of him, or him of his bag.',
        r('Займусь. | I’ll see to it.', undefined, { act: begins('q_post') }),
        r('Не сейчас. | Not now.'),
      ],
      done: [
        (g) =>
          g.flags.postman_dead
            ? 'Занесено: «убыл». Повестка, однако, не аннулирована. В ней теперь завтрашнее число. | Entered: “departed”. The summons, however, has not been annulled. It now bears tomorrow’s date.'
            : 'Сидит на крыльце без сумки и смотрит вверх? Оснований для задержания нет. Разрешите... Я тоже посмотрю вверх. | He sits on the steps without his bag and looks up? There are no grounds for detention. With your permission... I shall look up as well.',
        r('Рад помочь. | Glad to help.', undefined, {
          // A dead Postman gives ending 0, otherwise 1; the 600 roubles and the 'receipt' are the
          // same. The flag is asked first in the words of this page as well, so having both killed
          // him and kept the bag counts as the killing.
          act: (g) => settle(g, 'q_post', g.flags.postman_dead ? 0 : 1, 600, [['receipt']]),
        }),
      ],
      gossip: [gossip, bye],
    },
  },
  gatekeeper: {
    // Only the paper in the bag is looked at, not the flag or the quest that come with it.
    // `stamped` is the deed here that hands it out, whether Marrik was given the bag or the money.
    start: (g) => (has(g, 'passmark') ? 'pass' : 'stop'),
    nodes: {
      stop: [
        'Без печати к полю не допускаются. Исключения были, они лежат слева от ворот. Печать ставит Маррик, вагон с синей крышей. | Nobody is admitted to the field without a stamp. There were exceptions; they lie to the left of the gate. Stamps are issued by Marrik, the carriage with the blue roof.',
        bye,
      ],
      pass: [
        'Печать подлинная. Время выхода внесено. Для времени возвращения предусмотрена графа. | The stamp is genuine. Time of departure has been entered. There is a column for the time of return.',
        r('Спасибо. | Thank you.'),
        asks,
      ],
      gossip: [gossip, bye],
    },
  },
  watchman: {
    // The note comes first, so its quest can still be settled while the player carries it. Next
    // comes his leaving for home, which replaces the pages about the meadow, including those that
    // offer the firewood talk. Only then does a finished note matter; every other case is the
    // first meeting.
    start: (g) =>
      has(g, 'note') && isActive(g, 'q_note')
        ? 'note'
        : g.flags.fyodor_home
          ? 'home'
          : isDone(g, 'q_note')
            ? 'after'
            : 'hello',
    nodes: {
      hello: [
        'Стой, друг, на луг не ходи. Зайдёшь в полдень, выйдешь вчера. Я всех заворачиваю, раз уж стою. Сам-то я на минутку, за дровами. | Hold on, friend, don’t go into that meadow. Go in at noon and you come out yesterday. I turn everybody back, seeing I’m standing here. I’m only here a minute myself, for firewood.',
        r('Что за записка лежит у тропы? | What’s that note by the path?', 'what'),
        ...firewood,
        bye,
      ],
      what: [
        'Не моя. Я поднял, прочёл и назад положил. Рука-то твоя, парень. | It’s not mine. I picked it up, read it and put it back. That’s your hand, lad.',
        bye,
      ],
      note: [
        '«Не ходи»... И что, послушаешься? Мне вот тоже говорили. Есть, говорит, дрова. | “Don’t go”... Well, will you listen? I was told, too. We’ve got wood, she says.',
        r('Послушаюсь. Возьми её. | I’ll listen. You keep it.', 'after', {
          // Heeding the note gives it away and closes the quest with ending 0, two of
          // 'medkit_army' and a 'drop'. The other answer on this page carries no deed at all, so
          // the note stays in the bag and the quest stays open.
          act: (g) => void (takeFrom(g, 'note') && settle(g, 'q_note', 0, 0, [['medkit_army', 2], ['drop']])),
        }),
        r('Пойду. Раз сам пишу, значит, вернулся. | I’ll go. If I wrote it, I came back.', 'brave'),
        ...firewood,
      ],
      brave: [
        'Ну, держись середины и не садись там отдыхать. А если меня встретишь, скажи, чтоб поторопился: суп стынет. | Well, keep to the middle, and don’t sit down in there to rest. And if you meet me, tell me to get a move on: the soup’s getting cold.',
        bye,
      ],
      after: [
        (g) =>
          g.flags.q_note === 0
            ? 'Послушался. Вот это редкость. Дома тебя, видать, хорошо ругают. | You listened. That’s rare. Somebody at home must scold you properly.'
            : 'Насквозь прошёл? А я тебя вчера видел. Ты ещё только шёл и был веселей. | You went right through? I saw you yesterday. You were only just coming, and you looked happier.',
        ...firewood,
        bye,
      ],
      wood: [
        'Да минут двадцать. У нас костёр, ребята, жена суп сварила. Я им анекдот на самом месте бросил, нарочно, пусть потерпят! Не съели там без меня? | Twenty minutes or so. We’ve a fire going, there’s the lads, my wife has made soup. I left them right at the best place of a joke, on purpose, let them suffer! They haven’t eaten without me, have they?',
        r('Тебе оставили. | They’ve kept yours.', 'kept', { act: metFyodor }),
        r('Про генерала и баню? | The general and the bathhouse?', 'joke', { act: metFyodor }),
      ],
      kept: [
        'Это Рая. Она у меня такая. Ну, ещё пару поленьев, и бегу. | That’s my Raya. That’s how she is. Well, another log or two, and I’m off.',
        r('А чем кончается анекдот? | And how does the joke end?', 'joke'),
        bye,
      ],
      joke: [
        'Он! Ты на чём ушёл, на сухом? Ну, слушай, только им ни слова, я сам. Поворачивается, значит, сухой и говорит: «Товарищ генерал. Баня-то на холме. Вода на холм не идёт. А корова идёт». | That’s the one! Where did you leave, at the dry one? Then listen, but not a word to them, I’m telling it. So the dry one turns round and says: “General, sir. This bathhouse is on a hill. Water won’t go up a hill. A cow will.”',
        r('Так он третий день в молоке сидит? | So he’s been sitting in milk for three days?', 'broom', {
          // This is what changes Murashkin's replies: he stops being asked how the joke ends and
          // can be told that the player knows. The flag is set only by answering here, so leaving
          // before this reply means the end has not been heard.
          act: (g) => void (g.flags.joke_end = true),
        }),
      ],
      broom: [
        '«То-то, — говорит генерал, — у меня кожа как у лейтенанта!» А эта, с веником, ему: «Корова, между прочим, моя». И вот тут веник!.. Ох. Ох, не могу. Семь раз рассказывал, и каждый раз не могу. | “So that’s why,” says the general, “I’ve got the skin of a lieutenant!” And the one with the broom says: “That happens to be my cow.” And that’s what the broom’s for! Oh dear. Oh, it kills me. Seven times I’ve told it, and it kills me every time.',
        r('Смеяться. | Laugh.'),
      ],
      spoon: [
        'Моя! Вот зарубка... Погоди. Я её двадцать минут как в миске оставил. А зарубка стёрлась. Парень... какой нынче год? | That’s mine! There’s the notch... Hold on. I left it in the bowl twenty minutes ago. And the notch is worn smooth. Lad... what year is it?',
        r('Девяносто восьмой. | Ninety-eight.', 'year'),
        r('Вечер уже. Неси дрова, тебя ждут. | It’s getting late. Take them the wood, they’re waiting.', 'evening'),
      ],
      year: [
        'Семь лет... А Рая? | Seven years... And Raya?',
        r('Каждый день наливает тебе суп. | She pours out your soup every day.', 'meadow'),
      ],
      meadow: [
        'Каждый день... Слушай. Луг-то вчерашнее отдаёт. Если зайти поглубже, там ещё тот вечер. Я донесу. Я ж сказал: я быстро. | Every day... Listen. That meadow gives back what was yesterday. If you go in deep enough, it’s still that evening. I’ll get it to them. I told her, didn’t I: I won’t be a minute.',
        r('Помочь ему поднять вязанку. | Help him lift the bundle.', undefined, { act: bringsWood }),
      ],
      evening: [
        'И то правда, заболтался. Холодно как стало, а?.. Ну, помоги, подыми мне на спину. | True enough, I do go on. Hasn’t it got cold...? Here, give me a hand, lift it on my back.',
        r('Помочь ему поднять вязанку. | Help him lift the bundle.', undefined, { act: bringsWood }),
      ],
      home: ['Иду, иду. Вот только перехвачу поудобней. | I’m going, I’m going. Let me just get a better grip.', bye],
    },
  },

  // ── Everybody else ──
  generic: {
    // The game is not needed, only the faction of the person spoken to. Three factions have a page
    // that bears their own name, so the faction itself is returned as the page name; everybody
    // else speaks as a walker. A new faction needs both a page and a place in this test, or it too
    // will talk like a walker.
    start: (_, { faction }) =>
      faction === 'bandit' || faction === 'military' || faction === 'vowkeep' ? faction : 'walker',
    nodes: {
      walker: [
        'Чего, брат? Говори, пока стоим. | What is it, friend? Talk while we’re standing.',
        asks,
        r('Где тут опасно? | Where is it dangerous here?', 'danger'),
        bye,
      ],
      bandit: [
        'Чего вылупился? Дело есть или так, поглазеть? | What are you staring at? Got business here?',
        asks,
        bye,
      ],
      military: [
        'Не положено нам с вами... Закурить не найдётся? | We’re not supposed to talk to you... Got a smoke?',
        asks,
        bye,
      ],
      vowkeep: [
        'Изложите суть обращения. | State the nature of your request.',
        asks,
        r('Где тут опасно? | Where is it dangerous here?', 'danger'),
        bye,
      ],
      danger: [dangers, bye],
      gossip: [gossip, bye],
    },
  },
  wounded: {
    start: () => 'hello',
    nodes: {
      hello: [
        'Эй... Погляди, там сильно? Я сам не могу смотреть. | Hey... Have a look, is it bad? I can’t look.',
        r('Держи, сейчас встанешь. | Here, you’ll be up in a moment.', 'better', {
          // Shown only when there is a kit to give, as with Vadik. The treatment is left to
          // `helpWounded`, which is passed by name and so gets the actor, the particular person
          // lying there, along with the game.
          when: (g) => medkitId(g) !== undefined,
          act: helpWounded,
        }),
        r('Нечем помочь. Держись. | I’ve got nothing. Hang on.'),
      ],
      better: [
        () => (BARK.thanks as readonly (readonly [string, string])[])[0]!.join(' | '),
        r('Береги себя. | Take care.'),
      ],
    },
  },
};

// ── Deeds of more than a line ──

function introduced(game: Game): void {
  // Several of Barterov's replies carry this deed, and only the first to be chosen has any effect.
  // Without this line the opening quests would be started again and the team sent out a second
  // time.
  if (game.flags.intro_done) return;
  // Also moves Barterov on from his 'hello' page for good, because `start` looks at this flag
  // before anything else.
  game.flags.intro_done = true;
  // Closes the opening errand with no reward named. The two that follow are both opened whichever
  // reply was chosen, so a player who goes straight for the depot still has the kettle to look
  // for.
  complete(game, 'q_window');
  startQuest(game, 'q_quillan');
  startQuest(game, 'q_kettle');
  // Skipped when Quillan was freed before this meeting. There is then nobody to rescue, so the
  // quest for him is not put in front and no team is sent to the bend.
  if (!isQuillanFree(game)) {
    // Only a first suggestion: the reply about the kettle replaces it with `q_kettle` as soon as
    // this function returns.
    game.activeQuest = 'q_quillan';
    sendTeam(game);
  }
  // Asked for after all the changes above, so that a save made now has the flag, the quests and
  // the team in it. A save made halfway would hold a player who is introduced but has no quests,
  // and the guard at the top would keep them from being started later.
  game.emit({ t: 'autosave' });
}

/** Tariff is told that he will hear his price, and his men look away. */
function givesWord(game: Game): void {
  // Distinguishes a promise from a payment. Tariff's start page treats both as an agreement, but
  // with this flag he says afterwards that he is owed a figure.
  game.flags.tariff_word = true;
  // The only thing the promise buys. The goodwill and the calming of the bandits that come with
  // the 800 roubles are not part of it.
  openDepot(game);
}

/**
 * Both replies to Fyodor's story about the firewood call this, so either choice counts as having
 * met him. With Raya it takes away the question about the empty bowl and brings in the news that
 * he has been seen. Setting it twice does no harm.
 */
function metFyodor(game: Game): void {
  game.flags.met_fyodor = true;
}

/** Next morning there is firewood in the village, and nobody has brought it. */
function bringsWood(game: Game): void {
  // The spoon is the condition for the whole deed. Two pages lead to it, through telling him the
  // year or through hiding it, and whichever is finished first uses the spoon up, so the reward
  // comes once.
  if (!takeFrom(game, 'fyodor_spoon')) return;
  // Read in two places: the watchman is from now on only heard to be on his way, and Raya speaks
  // of the birch wood in her greeting.
  game.flags.fyodor_home = true;
  // This gain equals the 60 that Sluice asks for before he lets a player through on reputation
  // alone.
  game.stats.rating += 60;
  give(game, 'minute');
}

/** The cheapest one: whatever is worn stays on. */
function spareSuit(game: Game): Item | undefined {
  // Looks for suits by kind and leaves out the worn one by `uid`, not by `id`, so a second suit of
  // the same sort still counts as spare. `filter` makes a new array, which keeps the sort from
  // reordering the bag itself. With spare suits selling for 40 and 300 the one for 40 is chosen;
  // with none the first element is `undefined`, which both callers check for.
  return game.inv
    .filter(({ uid, id }) => IT[id]!.kind === 'suit' && game.slots.suit !== uid)
    .sort((a, b) => sellPrice(a) - sellPrice(b))[0];
}
/**
 * Decides whether the swap is offered, using the same search that `swapSuit` uses to carry it out.
 * Were the two to look differently, the reply could be shown with nothing to give, or the worn
 * suit could go.
 */
function hasSpareSuit(game: Game): boolean {
  return spareSuit(game) !== undefined;
}
/** The jacket for the lid, in one go. */
function swapSuit(game: Game, actor: Actor): void {
  // Searched again at the moment of the swap, because the test that showed the reply only answers
  // yes or no and does not say which suit it found.
  const suit = spareSuit(game);
  // Leaves before anything has been changed, so there is no lid without a jacket given for it.
  if (!suit) return;
  // Removed by `uid`, so that exactly the suit chosen above goes and not another of the same sort,
  // which might be the one being worn.
  removeItem(game, suit.uid);
  // Changes how the boy himself looks, since the actor is the person being spoken to.
  actor.look = 'walker';
  // Remembered for later: Raya's errand ends with 1 instead of 0 when it is set, and Colander
  // talks about his new sleeves instead of his cold back.
  game.flags.gave_jacket = true;
  // With the lid in the bag his `start` gives 'after' from the next talk on, even though the quest
  // stays open until Raya has it back.
  addItem(game, { id: 'lid' });
}

/**
 * The common end of the three ways over the bridge: 500 roubles, the letter delivered sealed, or
 * the tin of meat. What each costs is dealt with before this is called, so nothing here takes
 * anything from the player.
 */
function bridgePaid(game: Game): void {
  // Makes Borkalin open with 'paid' from now on, which has no reply that could charge again.
  game.flags.bridge_paid = true;
  // Goes through the whole 'bridge_army' group, not just the lieutenant who was spoken to.
  // Soldiers already roused against the player would otherwise remain hostile after the toll had
  // been paid.
  for (const one of game.group('bridge_army')) one.hostile = false;
  // The two languages are given as a pair of strings here, the speaker first and then the message,
  // and not as one string with a bar as in the talks.
  news(
    game,
    ['Пост «Мост»', 'Bridge Post'],
    [
      'Идёт один. Свой. Не стрелять. Повторяю, не стрелять.',
      'One man crossing. Friendly. Hold your fire. I repeat, hold your fire.',
    ],
    'military',
  );
}

/**
 * One course for both remedies. `end` is 0 for a first-aid kit and 1 for vodka, and it decides
 * only the reward: Vadik gets up in full health either way. The underscore in `with_` is there
 * because `with` is a reserved word.
 */
function heals(game: Game, actor: Actor, with_: string, end: 0 | 1): void {
  // Vadik can be found and helped without anyone having sent the player, so the quest is started
  // here before it is settled further down. If it was taken from Post Four or from Vadik earlier,
  // this is merely the same request again.
  startQuest(game, 'q_compass');
  // Everything below is paid for by the remedy; if it cannot be taken he stays wounded and the
  // quest is left open.
  if (!takeFrom(game, with_)) return;
  // Both marks of being wounded are cleared together, and health goes up to his own maximum and
  // not to a fixed number. `beh` is set in the same step, so he does not stay in the behaviour he
  // had while lying down.
  Object.assign(actor, { wounded: false, storyWound: false, hp: actor.maxHp, beh: 'guard' });
  // A new mind is made after the behaviour has been changed, which drops whatever the old one was
  // keeping from the time when he was hurt.
  actor.ai = newAI(game);
  // Ending 0 pays 150 roubles, ending 1 nothing. The expression works because 0 counts as false:
  // for vodka `end` is 1, so the first branch, 0, is taken.
  settle(game, 'q_compass', end, end ? 0 : 150);
  // His hidden box is marked only for the player who brought a kit. On the vodka page he does not
  // mention it, so the words and the deed agree.
  if (end === 0) revealStash(game, 'compass_box');
}

/**
 * Called by both replies to his first offer, the one to fetch the bag and the one to pay at once.
 */
function marrikAsks(game: Game): void {
  // Must come before the stage is set, so that there is a quest for the stage to belong to.
  startQuest(game, 'q_marrik');
  // A player who already has the Postman's bag skips the search: the stage is 2 with the bag and 1
  // without. Both numbers count as true, which is what Marrik's `start` needs to go on to 'ask'
  // instead of asking for the number again.
  setStage(game, 'q_marrik', has(game, 'postbag') ? 2 : 1);
}

/** For money Marrik stamps, but he does not look up. */
function buysStamp(game: Game): void {
  // No check of its own. Both replies that lead here are gated by `pays(1500)`, and the sum
  // written there has to stay equal to this one.
  pay(game, 1500);
  // The only lasting trace of how the stamp was got. Marrik's later greeting depends on it, and
  // the path with the bag leaves it unset.
  game.flags.stamp_bought = true;
  stamped(game);
}

/**
 * What the two ways to the stamp have in common, the bag and the money. Payment in either
 * direction is left to the callers: `buysStamp` takes 1500 roubles beforehand, and the replies
 * with the bag add 400 afterwards.
 */
function stamped(game: Game): void {
  // The old slip is exchanged for the new paper. The result is not looked at, so the paper is
  // given even if the slip cannot be taken.
  takeFrom(game, 'receipt98');
  // The gatekeeper at the field looks for this id, and so does Marrik's own `start`, which from
  // now on opens with 'after' and offers neither the bag nor the payment again.
  addItem(game, { id: 'passmark' });
  game.flags.stamped = true;
  // The finished quest is what Ustav accepts as proof that the bag has been dealt with once it is
  // no longer carried.
  complete(game, 'q_marrik');
  // Opened right after the last one closes, so the player is not left without a next step when the
  // paper is in hand.
  startQuest(game, 'q_plough');
  // Requested at the end of the function, so that the slip, the paper and both quests are already
  // in their new state.
  game.emit({ t: 'autosave' });
}

/**
 * Two sets of warnings, chosen by level. Only 'garbage' has its own; any other level gets the
 * second set, with the weir, the farm and the orchard, so a new level would need a branch here to
 * have its own warnings.
 */
function dangers(game: Game): string {
  const places =
    game.levelId === 'garbage'
      ? [
          'Старая почта. Туда зашли трое, а вышла одна сумка. | The old post office. Three went in, and one bag came out.',
          'Северный луг. Я там вчера был и больше вчера туда не пойду. | The northern meadow. I was there yesterday, and I’m not going yesterday again.',
          'Вагоны. Под ними роет кто-то. Стой на досках, на песок не сходи. | The wagons. Something digs under them. Stand on the boards, keep off the sand.',
        ]
      : [
          'У запруды вода гудит. Олег туда удить ходил. | The water hums at the weir. Oleg used to fish there.',
          'Ферма. Кабан топнет, и сразу прямо на тебя. Отскочи вбок, он не сворачивает. | The farm. A boar stamps, and then it comes straight at you. Jump aside, it doesn’t turn.',
          'Сад за деревней. Зацвёл. Ноябрь на дворе, а он зацвёл. | The orchard behind the village. It’s in flower. It’s November, and it’s in flower.',
        ];
  // One of three with equal chance: a draw of 0.5 gives index 1, and 0.99 gives 2.97, rounded down
  // to 2. The length is read from the list, so lines can be added to either set without touching
  // this.
  return places[Math.floor(game.rng() * places.length)]!;
}
