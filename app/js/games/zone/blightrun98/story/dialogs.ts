import { newAI } from '../minds/actors.ts';
import { addItem, give, has, item } from '../rules/bag.ts';
import type { Game } from '../rules/game.ts';
import { IT } from '../rules/items.ts';
import type { Actor } from '../rules/records.ts';
import { BARK } from './barks.ts';
import { type Dialog, type Reply, reply as r } from './dialog.ts';
import { rumours } from './fire.ts';
import {
  attackAtp,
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
} from './hooks.ts';

const bye = r('Пойду. | I must go.');
const trade = r('Покажи товар. | Show me your goods.', 'TRADE');
const pays = (sum: number) => (game: Game) => game.money >= sum;
const pay = (game: Game, sum: number) => {
  game.money -= sum;
  game.sound('money');
};
const carries = (id: string) => (game: Game) => has(game, id);
const not = (test: (game: Game, actor: Actor) => boolean) => (game: Game, actor: Actor) => !test(game, actor);
const active = (id: string) => (game: Game) => isActive(game, id);
const fresh = (id: string) => (game: Game) => !game.quests[id];
const begins = (id: string) => (game: Game) => startQuest(game, id);
const isQuillanFree = ({ flags }: Game) => flags.quillan_free === true;
const both = (...tests: ((game: Game, actor: Actor) => boolean)[]) => (game: Game, actor: Actor) => tests.every((test) => test(game, actor)); // biome-ignore format: a word

/** Something to say about the player's own doings, or about nobody's. */
function gossip(game: Game): string {
  const heard = rumours(game);
  const list = heard.length && game.rng() < 0.6 ? heard : (BARK.rumour as readonly (readonly [string, string])[]);
  return list[Math.floor(game.rng() * list.length)]!.join(' | ');
}
const asks: Reply = r('Что слышно? | What is the news?', 'gossip');

export const DIALOGS: Readonly<Record<string, Dialog>> = {
  // ── At the gate and in the village ──
  wicket: {
    start: ({ flags }) => (flags.met_wicket ? 'again' : 'hello'),
    nodes: {
      hello: [
        'Калитка сзади, зона спереди. Не перепутай, многие путают. Квитанция есть? | The wicket is behind you, the zone in front. Many mix them up. Have you got a receipt?',
        r('Номер девяносто восемь. | Number ninety-eight.', 'number', { act: (g) => void (g.flags.met_wicket = true) }),
        r('А без неё нельзя? | Can one go without?', 'without'),
      ],
      without: [
        'Можно. Но тогда и обратно без неё. | One can. But then one comes back without one, too.',
        r('Есть, есть. Девяносто восьмая. | All right. It is ninety-eight.', 'number', { act: (g) => void (g.flags.met_wicket = true) }), // biome-ignore format: an answer
      ],
      number: [
        'К окну 4, значит. Тебе в деревню, к Бартерову, по дороге на дым. Увидишь, что воздух дрожит, кинь болт. Болтов не жалей, нам их присылают вместо зарплаты. | Window 4, then. Go to Barterov in the village; follow the road towards the smoke. Where the air trembles, throw a bolt. Do not spare them; they send us bolts instead of wages.',
        r('А если не дрожит? | And if it does not tremble?', 'still'),
        r('Понял. Болт вперёд. | Understood. The bolt goes first.'),
      ],
      still: ['Тогда кинь два. | Then throw two.', bye],
      again: [
        'Ещё тут? Правильно. Тут и надо. | Still here? Quite right. This is the place to be.',
        r('Выпусти меня обратно. | Let me out again.', 'out'),
        asks,
        bye,
      ],
      out: [
        'Калитка открывается внутрь. Мы сами не рады. | The wicket opens inwards. We are not happy about it either.',
        bye,
      ],
      gossip: [gossip, bye],
    },
  },

  barterov: {
    start: (g) => (!g.flags.intro_done ? 'hello' : has(g, 'flash_quillan') ? 'flash' : 'menu'),
    nodes: {
      hello: [
        'Девяносто восьмая? Покажи. Настоящая. А вчера приходил девяносто девятый. Очередь у нас живая, иногда даже слишком. | Ninety-eight? Show me. It is genuine. Ninety-nine came yesterday. The queue has a life of its own here.',
        r('Мне нужно к окну 4. | I need to get to window 4.', 'way', { when: not(isQuillanFree) }),
        r('Я от Квиллана. Он передал вспышку. | Quillan sends me, with his flash lamp.', 'flash', { when: isQuillanFree, act: introduced }), // biome-ignore format: an answer
        r('Что за вещь я потерял? | What is it that I have lost?', 'thing'),
      ],
      thing: [
        'Если бы помнил, не вызывали бы. Одному вернули зонт, второму вторник. Вторник был тёплый. | If you remembered, they would not have called you. One man got back an umbrella, another a Tuesday. It was a warm one.',
        r('Как дойти до окна? | How do I get to the window?', 'way', { when: not(isQuillanFree) }),
        r('Квиллан передал вспышку. | Quillan has sent his flash lamp.', 'flash', { when: isQuillanFree, act: introduced }), // biome-ignore format: an answer
      ],
      way: [
        'Дорогу знает Квиллан, мой курьер. Всю заснял, тридцать шесть кадров. А потом сняли его. Люди Тарифа, на автобазе. Держат за неуплату: он им должен за то, что его поймали. | Quillan knows the way, my courier. He took all of it, thirty-six frames. Then he was taken himself, by Tariff’s people at the depot. They hold him for debt: he owes them for having been caught.',
        r('Сколько должен? | How much does he owe?', 'debt'),
        r('Я его вытащу. | I shall get him out.', 'plan'),
      ],
      debt: [
        'Растёт. Они и за проценты берут процент. Я бы заплатил, да я всегда немного беднее, чем надо. | It grows. They charge interest on the interest. I would pay, but I am always a little poorer than I need to be.',
        r('Тогда я его вытащу. | Then I shall get him out.', 'plan'),
      ],
      plan: [
        'Шпалу с командой я послал к воротам, ждут тебя. Хочешь, штурмуй, хочешь, разговаривай, крыша там тоже есть. И ещё. У меня чайник остался в доме за лугом, на западе... на востоке... где гудит. Сходи, заодно научишься ходить. | I have sent Sleeper’s team to the gate; they are waiting for you. Storm the place, talk to them, or use the roof. And another thing: my kettle is still in the house beyond the meadow that hums. Fetch it, and you will learn how to walk here.',
        r('Схожу за чайником. | I shall fetch the kettle.', 'kettle', { act: (g) => { introduced(g); g.activeQuest = 'q_kettle'; } }), // biome-ignore format: an answer
        r('Покажи сперва товар. | Show me your goods first.', 'TRADE', { act: introduced }),
        r('Сразу к автобазе. | Straight to the depot.', undefined, { act: introduced }),
      ],
      kettle: [
        'Болт в руку, бросаешь вперёд. Треснуло, считаешь до трёх, проходишь. На «четыре» не проходишь. Всё, ты обучен. | Take a bolt and throw it ahead. It cracks; count to three and go. At four do not go. There, you are trained.',
        bye,
      ],
      menu: [
        (g) => (g.flags.q_kettle === 0 ? 'Слушаю. И чайник слушает. | I am listening. So is the kettle.' : 'Слушаю. Быстро, но внимательно. | I am listening. Quickly, but carefully.'), // biome-ignore format: a page
        trade,
        r('Вот твой чайник. | Here is your kettle.', 'whistle', { when: both(carries('kettle'), active('q_kettle')) }),
        r('Есть работа? | Any work?', 'work', { when: fresh('q_button') }),
        r('Что с Квилланом? | What about Quillan?', 'again', { when: active('q_quillan') }),
        r('Как попасть на тот берег? | How do I cross the river?', 'river', { when: active('q_garbage') }),
        r('Почему ты сам не идёшь к окну 4? | Why do you not go to window 4 yourself?', 'self', { when: (g) => isDone(g, 'q_flash') }), // biome-ignore format: an answer
        asks,
        bye,
      ],
      whistle: [
        'Родной. Слышишь, узнал! Держи. И аптечку, ты бледный. | My dear old thing. Hear that? It knows me! Take this, and a first-aid kit; you look pale.',
        r('Спасибо. | Thank you.', 'menu', { act: (g) => void (takeFrom(g, 'kettle') && settle(g, 'q_kettle', 0, 250, [['medkit'], ['9x18', 2]])) }), // biome-ignore format: an answer
      ],
      work: [
        'В лощине за лугом, где тянет сквозняком, видели «Пуговицу». Артефакт. Куплю. Детектор у тебя есть, а уши бесплатные: она гудит. Кеша тоже её хочет, но у него денег полтора рубля. | A Button was seen in the draughty hollow beyond the meadow. An artifact. I will buy it. You have a detector, and ears are free: it hums. Kesha wants it, too, but he owns one and a half roubles.',
        r('Поищу. | I shall look for it.', 'menu', { act: begins('q_button') }),
        r('Потом. | Later.', 'menu'),
      ],
      again: [
        'Сидит. Счёт растёт. Шпала у ворот растёт тоже, но он всегда такой. | Still there. His bill is growing. So is Sleeper by the gate, but he was always like that.',
        r('Ясно. | I see.', 'menu'),
      ],
      flash: [
        'Вспышка! Батарейки не вставлял? Молодец. Вынимаем плёнку... Мост. Свалка. Вагон с синей крышей. Маррик с печатью. Поле. Дальше кадры тёплые, руками не трогай. | The flash lamp! You put no batteries in? Good man. Out comes the film... The bridge. The Dump. A carriage with a blue roof. Marrik and his stamp. A field. After that the frames are warm; do not touch them.',
        r('И куда мне? | So where do I go?', 'photos', { act: (g) => void (takeFrom(g, 'flash_quillan') && complete(g, 'q_flash', 600, [['tourist', 2]])) }), // biome-ignore format: an answer
      ],
      photos: [
        'За реку, на Свалку. Без печати Маррика к Плужному Знаку не пустят. А за рекой Боркалин, он на мосту с обеих сторон. | Across the river, to the Dump. Without Marrik’s stamp nobody passes to Ploughmark. And on the bridge there is Borkalin, on both sides of it.',
        r('Разберусь. | I shall manage.', 'river', { act: (g) => void (g.flags.garbage_seen || startQuest(g, 'q_garbage')) }), // biome-ignore format: an answer
      ],
      river: [
        'Мост: пятьсот рублей, или бегом и ночью. Запруда: камни, на них скользко, в воде гудит. Плотина у мельницы: там собаки. Выбирай, чего меньше жалко. | The bridge: five hundred roubles, or run at night. The weir: slippery stones, and the water hums. The dam at the mill: dogs. Choose what you can best spare.',
        trade,
        bye,
      ],
      self: [
        'Моя квитанция у меня в сейфе. Сорок первая. Знаешь, что страшнее потерять? Получить обратно. | My receipt is in the safe. Number forty-one. Do you know what is worse than losing a thing? Getting it back.',
        r('Понимаю. | I understand.', 'menu'),
      ],
      gossip: [gossip, r('Надо же. | Fancy that.', 'menu')],
    },
  },

  raya: {
    start: (g) => (g.flags.met_raya ? 'menu' : 'hello'),
    nodes: {
      hello: [
        'Худой. Садись. Первая миска даром, вторая по дружбе, третьей не бывает. | Thin. Sit down. The first bowl is free, the second for friendship; there is no third.',
        r('Спасибо, Тётя Рая. | Thank you, Aunt Raya.', 'menu', { act: (g) => { g.flags.met_raya = true; give(g, 'soup'); } }), // biome-ignore format: an answer
      ],
      menu: [
        'Суп горячий, люди так себе. Чего тебе? | The soup is hot, people are so-so. What would you like?',
        trade,
        r('Почему суп без крышки? | Why has the soup no lid?', 'lid', { when: fresh('q_lid') }),
        r('Вот крышка. | Here is the lid.', 'lidback', { when: carries('lid') }),
        r('Тёте Рае чайник нужен? | Would Aunt Raya like a kettle?', 'kettle', { when: both(carries('kettle'), active('q_kettle')) }), // biome-ignore format: an answer
        asks,
        bye,
      ],
      lid: [
        'Дуршлаг унёс. Ходит в ней, как в броне. Пуля её разок и правда нашла. Но суп важнее! Верни, только мальчика не обижай. | Colander has it. He wears it as armour, and a bullet did find it once. But soup comes first! Bring it back, only do not hurt the boy.',
        r('Поговорю с ним. | I shall talk to him.', 'menu', { act: begins('q_lid') }),
      ],
      lidback: [
        'С вмятиной. Ничего, теперь крышка с биографией. | Dented. Never mind: now the lid has a past.',
        r('Приятного аппетита. | Enjoy it.', 'menu', { act: (g) => void (takeFrom(g, 'lid') && settle(g, 'q_lid', g.flags.gave_jacket ? 1 : 0, 120, [['soup', 2], ['sausage']])) }), // biome-ignore format: an answer
      ],
      kettle: [
        'Бартеровский? Он мне им три года хвастал. Давай. Скажу, что сам пришёл. | Barterov’s? He has bragged of it for three years. Hand it over. I shall say that it came by itself.',
        r('Сам и пришёл. | And so it did.', 'menu', { act: (g) => void (takeFrom(g, 'kettle') && settle(g, 'q_kettle', 1, 0, [['tea', 2], ['soup', 3]])) }), // biome-ignore format: an answer
      ],
      gossip: [gossip, r('Надо же. | Fancy that.', 'menu')],
    },
  },

  murashkin: {
    start: () => 'menu',
    nodes: {
      menu: [
        'Тихо, я на самом интересном месте. Генерал, баня... А, это ты. | Quiet, I am at the best part. The general, the bathhouse... Oh, it is you.',
        r('Чем кончается? | How does it end?', 'end'),
        r('У гитары четыре струны. | Your guitar has four strings.', 'strings', { when: fresh('q_strings') }),
        r('Я принёс струны. | I have brought the strings.', 'brought', { when: carries('strings') }),
        bye,
      ],
      end: [
        'Кто же знает. Тот, кто мне рассказывал, ушёл на середине. За дровами. В девяносто первом. | Who knows. The man who told it to me left in the middle. For firewood. In ’91.',
        r('Рассказывай дальше. | Go on, then.'),
      ],
      strings: [
        'Я играю песни, где их не было. Но одна осталась. Там ми в конце. В автобусе у дороги, четырнадцатом, лежит чья-то гитара. Мёртвая, но со струнами. | I play songs that never had them. But there is one left, and it ends on E. In the bus by the road, the number 14, lies somebody’s guitar. Dead, but with its strings.',
        r('Загляну в автобус. | I shall look into the bus.', undefined, { act: begins('q_strings') }),
        r('Четырёх хватит. | Four will do.'),
      ],
      brought: [
        'Они... Надо же. Даже не ржавые. Что скажешь, натянуть? Или пусть? Я к четырём привык, а с шести, может, заплачу. | Here they are... Not even rusty. What do you think, shall I put them on? Or let it be? I am used to four, and with six I might weep.',
        r('Натягивай. | Put them on.', 'six', { act: (g) => void (takeFrom(g, 'strings') && settle(g, 'q_strings', 0, 0, [['ear']])) }), // biome-ignore format: an answer
        r('Оставь как есть. | Leave it as it is.', 'four', { act: (g) => void (takeFrom(g, 'strings') && settle(g, 'q_strings', 1, 200, [['vodka']])) }), // biome-ignore format: an answer
      ],
      six: [
        'Ми. Слышишь? Вот про неё и песня. Держи, я это в болоте нашёл. Оно слушает лучше меня. | E. Hear it? That is what the song is about. Take this; I found it in the bog. It listens better than I do.',
        bye,
      ],
      four: [
        'И правильно. Повешу над костром, бельё сушить. | Quite right. I shall hang them over the fire for the washing.',
        bye,
      ],
    },
  },

  kesha: {
    start: () => 'menu',
    nodes: {
      menu: [
        'Меняю всё на всё. Что у тебя? Неважно, беру. | I swap anything for anything. What have you got? No matter, I take it.',
        trade,
        r('Куртка не сходится? | Does your jacket not close?', 'jacket', { when: fresh('q_button') }),
        r('Держи «Пуговицу». | Here is a Button for you.', 'button', {
          when: both(carries('button'), active('q_button')),
        }),
        asks,
        bye,
      ],
      jacket: [
        'Одной пуговицы нет. Я её на артефакт сменял, артефакт тоже «Пуговица», а он ушёл обратно в лощину. Грустил. Найдёшь, застегнусь. | One button is missing. I swapped it for an artifact, also called Button, and that went back to its hollow. It was sad. If you find it, I shall do up my jacket.',
        r('Поищу. | I shall look for it.', 'menu', { act: begins('q_button') }),
        r('Потом. | Later.', 'menu'),
      ],
      button: [
        'Застегнулся. Тепло. Странно, я думал, холодно снаружи. Вот, возьми, это мой тайник, он теперь мне жмёт. | It closes. It is warm. Odd, I thought the cold was outside. Here, take my stash; it feels too tight now.',
        r('Носи на здоровье. | Wear it in good health.', undefined, { act: buttoned }),
      ],
      gossip: [gossip, r('Меняю на другое. | Swap you for another.', 'menu')],
    },
  },

  post4: {
    start: () => 'menu',
    nodes: {
      menu: [
        'Пост номер четыре. Происшествий нет. Одно есть. | Post Number Four. No incidents. One incident.',
        r('Какое? | Which?', 'pipe', { when: fresh('q_compass') }),
        r('А где посты один, два и три? | Where are Posts One, Two and Three?', 'posts'),
        r('Когда выброс? | When is the next blowout?', 'sky'),
        bye,
      ],
      pipe: [
        'В трубе под насыпью, за мостом, кто-то стучит азбукой. «Компас, нога, скучно». Вадик это. Аптечку бы ему. | In the pipe under the embankment, beyond the bridge, somebody taps in code. “Compass, leg, bored.” That is Vadik. He could use a first-aid kit.',
        r('Дойду до него. | I shall get to him.', undefined, { act: begins('q_compass') }),
        r('Запиши меня в сочувствующие. | Put me down as a sympathiser.'),
      ],
      posts: [
        'Первый уволился. Второй второй. Третьего не предусмотрено, сразу я. | One has resigned. Two is second. Three was never planned; they went straight to me.',
        r('Логично. | Logical.', 'menu'),
      ],
      sky: [
        'Красное небо красиво из подвала. Вот подвал. Вот небо. Пока ничего. | A red sky is beautiful from a cellar. There is the cellar. There is the sky. Nothing yet.',
        r('Понял. | Understood.', 'menu'),
      ],
    },
  },

  colander: {
    start: (g) => (isActive(g, 'q_lid') && !has(g, 'lid') ? 'lid' : 'hello'),
    nodes: {
      hello: [
        'Крышка? Какая крышка? Это бронепластина, модель «Эмаль». | Lid? What lid? This is an armour plate, model Enamel.',
        asks,
        bye,
      ],
      lid: [
        'За крышкой пришёл? Она меня от пули спасла! Я в ней себя чувствую... накрытым. | You have come for the lid? It saved me from a bullet! In it I feel... covered.',
        r('Вот куртка, она лучше. | Take this jacket; it is better.', 'swap', { when: hasSpareSuit, act: giveSuit }),
        r('Тётя Рая плачет. | Aunt Raya is weeping.', 'shame'),
        r('Отдай по-хорошему. | Hand it over, nicely.', 'shame'),
        r('Поищу тебе одежду. | I shall find you something to wear.'),
      ],
      swap: [
        'Настоящая! С карманами! Бери крышку. Там внутри укроп остался, это мой запас. | A real one! With pockets! Take the lid. There is some dill left in it, my reserve.',
        r('Носи. | Wear it.', undefined, { act: (g) => { g.flags.gave_jacket = true; addItem(g, { id: 'lid' }); } }), // biome-ignore format: an answer
      ],
      shame: [
        'Плачет?.. В суп? На, бери. Буду приседать. | Weeping? Into the soup? Here, take it. I shall duck.',
        r('Спасибо. | Thank you.', undefined, { act: (g) => void addItem(g, { id: 'lid' }) }),
      ],
      gossip: [gossip, bye],
    },
  },

  artist: {
    start: (g) => (has(g, 'boot') && isActive(g, 'q_boot') ? 'back' : isDone(g, 'q_boot') ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Правый. Видите? Один правый. Левый остался в болоте за рекой и шлёт открытки. Почерк мой. | The right one. You see? Just the right one. The left stayed in the bog beyond the river and sends postcards, in my handwriting.',
        r('Найду ваш сапог. | I shall find your boot.', 'thanks', { when: fresh('q_boot'), act: begins('q_boot') }),
        r('Что он пишет? | What does it write?', 'card'),
        bye,
      ],
      card: ['«Погода чудесная. Не приезжай». | “Lovely weather. Do not come.”', r('Хм. | Hm.', 'hello')],
      thanks: [
        'У насосной, где лягушки. Он скромный, может стоять за кустом. | Near the pump house, where the frogs are. It is shy; it may stand behind a bush.',
        bye,
      ],
      back: [
        'Левый! Дорогой мой! ...Он отворачивается. | My left one! My dear! ...It is turning away.',
        r('Помиритесь. | You will make up.', 'after', { act: (g) => void (takeFrom(g, 'boot') && settle(g, 'q_boot', 0, 350, [['feather']])) }), // biome-ignore format: an answer
        r('Ему там было хорошо. Отнесу обратно. | It was happy there. I shall take it back.', 'sad', { act: (g) => void (takeFrom(g, 'boot') && settle(g, 'q_boot', 1, 0, [['pip'], ['antirad', 2]])) }), // biome-ignore format: an answer
      ],
      sad: [
        'Да. Конечно. Передайте ему носок. И это, мне уже не по ноге. | Yes. Of course. Give it this sock. And take this; it no longer fits me.',
        bye,
      ],
      after: [
        'Пишу его портрет. По памяти, в профиль. | I am painting its portrait. From memory, in profile.',
        asks,
        bye,
      ],
      gossip: [gossip, bye],
    },
  },

  klava: {
    start: (g) => (has(g, 'letter') ? 'letter' : 'hello'),
    nodes: {
      hello: [
        'Почта. Писем нет. Есть ответы, но на что, неизвестно. | Post office. No letters. There are answers, but nobody knows to what.',
        r('Кто их приносит? | Who brings them?', 'who'),
        asks,
        bye,
      ],
      who: [
        'Никто. Утром лежат. Марки тёплые. Говорят, на Свалке ходит Почтальон, вы на него смотрите, если что. Не отводите глаз. | Nobody. In the morning they are there, the stamps still warm. They say that a Postman walks on the Dump. Should you meet him, keep looking.',
        bye,
      ],
      letter: [
        'От Пуговкина маме? Давайте. Или сперва почитаем? Тут все читают, у нас библиотеки нет. | From Pugovkin to his mum? Give it here. Or shall we read it first? Everybody reads here; we have no library.',
        r('Запечатанным. | Sealed, please.', 'sealed', { act: (g) => void (takeFrom(g, 'letter') && settle(g, 'q_letter', 0, 0, [['medkit_army'], ['545']])) }), // biome-ignore format: an answer
        r('Ну, одну строчку. | Well, just a line.', 'read', { act: (g) => void (takeFrom(g, 'letter') && settle(g, 'q_letter', 1, 150)) }), // biome-ignore format: an answer
      ],
      sealed: [
        'Редкий человек. Он просил передать тому, кто донесёт. | You are a rare man. He left this for whoever delivers it.',
        bye,
      ],
      read: [
        '«Мама, кормят хорошо, я врал». ...Ой. Зря мы. Марка отклеилась, рублей на полтораста. Возьмите. | “Mum, the food is good, I lied.” ...Oh. We should not have. The stamp has come off, worth a hundred and fifty. Take it.',
        bye,
      ],
      gossip: [gossip, bye],
    },
  },

  // ── The team ──
  shpala: {
    start: (g) => (isActive(g, 'q_quillan') ? (g.flags.atp_attack ? 'fight' : 'plan') : 'idle'),
    nodes: {
      idle: [
        (g) => (g.flags.quillan_free ? 'Вытащили. Всё тихо прошло. Ну, относительно: Копейка теперь считает шёпотом. | We got him out. It all went quietly. Well, for us: Copeck now counts in a whisper.' : 'Я высокий, мне видно дальше. Там тоже ничего. | I am tall; I can see farther. There is nothing there either.'), // biome-ignore format: a page
        asks,
        bye,
      ],
      plan: [
        'Ворота. За ними двор, во дворе человек восемь, в гараже Квиллан. Скажешь, пойдём. Скажешь молча, тоже пойдём. | The gate. Behind it a yard with some eight men, and Quillan in the garage. Say the word and we go. Say nothing and we go, too.',
        r('Штурмуем. | We storm it.', 'go', { act: attackAtp }),
        r('А без стрельбы? | And without shooting?', 'talk'),
        r('Ждите. | Wait here.'),
      ],
      talk: [
        'Привратник у них Шлюз. Берёт, кому надо, передаёт, что останется. Или крыша: в заборе с той стороны дырка, у гаража сзади лестница, на крыше люк. | Their doorman is called Sluice. He takes what he is given and passes on what is left. Or the roof: there is a hole in the fence on the far side, stairs behind the garage, and a hatch on top.',
        r('Всё-таки штурмуем. | We storm it after all.', 'go', { act: attackAtp }),
        r('Попробую тихо. Ждите. | I shall try it quietly. Wait here.'),
      ],
      go: ['Ну, с богом, со Вторым и с Копейкой. Держись левее меня, я широкая мишень. | Off we go, then, God, the Second and Copeck. Keep left of me; I make a large target.', r('Пошли. | Go.')], // biome-ignore format: a page
      fight: ['Не сейчас! Сейчас занят! | Not now! I am busy now!', bye],
      gossip: [gossip, bye],
    },
  },
  kopeyka: {
    start: () => 'count',
    nodes: {
      count: [
        'Триста девяносто восемь, триста девяносто девять... Сбил. Один. Два. | Three hundred and ninety-eight, ninety-nine... Now I have lost count. One. Two.',
        r('Поделишься патронами? | Can you spare some rounds?', 'gift', { once: true, act: (g) => give(g, '9x18', 2) }),
        r('Считай дальше. | Carry on.'),
      ],
      gift: ['Минус сорок. Записал. Принесёшь гильзы. | Minus forty. Written down. Bring back the cases.', bye],
    },
  },
  vtoroy: {
    start: () => 'hello',
    nodes: {
      hello: ['Саня. Второй. | Sanya. The Second.', r('А первый где? | Where is the First?', 'first'), bye],
      first: [
        'Все спрашивают. Никто не спросит, где третий. | Everybody asks that. Nobody ever asks about the third.',
        r('Где третий? | Where is the third?', 'third'),
        bye,
      ],
      third: ['Какой третий? | What third?', bye],
    },
  },
  lopukh: {
    start: () => 'hello',
    nodes: {
      hello: [
        'Эту траву не трогай. И эту. Эта уже потрогала тебя. | Do not touch this herb. Nor that one. That one has already touched you.',
        r('Дай чего-нибудь от всего. | Give me something for everything.', 'drops', { once: true, act: (g) => give(g, 'drops', 2) }), // biome-ignore format: an answer
        r('Что растёт у Кислого Сада? | What grows by the Sour Orchard?', 'orchard'),
        bye,
      ],
      drops: ['Две капли на стакан. Стакан не пить. | Two drops in a glass. Do not drink the glass.', bye],
      orchard: [
        'Косточки. От яблок, которых не было. Дышать через костюм, лучше через чужой. | Pips. Of apples that never were. Breathe through a suit, preferably somebody else’s.',
        bye,
      ],
    },
  },

  // ── The depot ──
  sluice: {
    start: (g) => (g.flags.atp_open ? 'open' : 'hello'),
    nodes: {
      hello: [
        'Автобаза закрыта на учёт. Учитываем всех, кто подходит. Чего надо? | The depot is closed for stocktaking. We take stock of everybody who comes near. What do you want?',
        r('Пройти. Сколько? | To pass. How much?', 'price'),
        r('Я из ревизии. | I am the auditor.', 'audit', { when: (g) => g.stats.rating >= 60 }),
        r('Ошибся воротами. | Wrong gate.'),
      ],
      price: [
        'Вход триста. С улыбкой двести пятьдесят. Улыбнись. | Admission is three hundred. With a smile, two hundred and fifty. Smile.',
        r('Улыбнуться и заплатить 250. | Smile and pay 250.', 'open', { when: pays(250), act: (g) => { pay(g, 250); openDepot(g); } }), // biome-ignore format: an answer
        r('Нет таких денег. | I have not got that much.', 'poor', { when: not(pays(250)) }),
        r('Подумаю. | I shall think about it.'),
      ],
      poor: [
        'Тогда отдай что есть, и я отвернусь. У меня шея как раз затекла. | Then give me what you have, and I shall look away. My neck is stiff anyway.',
        r('Отдать всё. | Give him everything.', 'open', { act: (g) => { pay(g, g.money); openDepot(g); } }), // biome-ignore format: an answer
        r('Обойдусь. | I shall do without.'),
      ],
      audit: [
        'Ревизия?! Мы же ждали её в октябре! Проходи, проходи. Мы тебя не видели, ты нас не считал. | The audit?! We expected it in October! Come in, come in. We have not seen you, and you have not counted us.',
        r('Посмотрим, посмотрим. | We shall see.', undefined, { act: openDepot }),
      ],
      open: [
        'Проходи. Курьер в гараже, в задней комнате. Разговаривать с ним дорого, но я не слышу. | Go in. The courier is in the garage, in the back room. Talking to him costs extra, but I hear nothing.',
        bye,
      ],
    },
  },
  tariff: {
    start: (g) => (g.flags.quillan_free ? 'late' : 'hello'),
    nodes: {
      hello: [
        'Здравствуй. Это было бесплатно. Дальше по тарифу. | Hello. That was free. From here on the tariff applies.',
        r('Сколько за Квиллана? | How much for Quillan?', 'ransom'),
        r('За что он вообще платит? | What is he paying for?', 'bill'),
        bye,
      ],
      bill: [
        'Поимка, верёвка, стул, страх, моральный ущерб верёвке. Всё по чекам. | Capture, rope, chair, fear, and damages to the rope. I have receipts for everything.',
        r('А если он просто уйдёт? | And if he simply leaves?', 'leave'),
      ],
      leave: [
        'Выход платный. Но если честно, он нас разоряет: ест, поёт и всех фотографирует. | Leaving costs extra. But honestly, he is ruining us: he eats, he sings, and he takes pictures of everybody.',
        r('Я заберу его даром. | I shall take him off your hands for nothing.', 'deal'),
      ],
      ransom: [
        'Восемьсот. Или забирай так и скажи, что был бой. Мне репутация дороже. | Eight hundred. Or take him as he is and say that there was a battle. My reputation is worth more.',
        r('Заплатить 800. | Pay 800.', 'deal', { when: pays(800), act: (g) => { pay(g, 800); g.addGoodwill('bandit', 120); } }), // biome-ignore format: an answer
        r('Был страшный бой. | It was a terrible battle.', 'deal'),
      ],
      deal: ['Договорились. Стул оставь, он на балансе. | Agreed. Leave the chair; it is on our books.', bye],
      late: [
        'Ушёл! Не закрыв счёта! Стул, правда, цел. | He has left! With his bill open! The chair, at least, is intact.',
        bye,
      ],
    },
  },
  quillan: {
    start: (g) => (g.flags.quillan_free ? 'free' : 'hello'),
    nodes: {
      hello: [
        'Не свети, я на длинной выдержке. Ты от Бартерова? | Do not dazzle me, I am on a long exposure. Did Barterov send you?',
        r('От него. Уходим. | He did. We are leaving.', 'go'),
        r('Почему не сбежал? | Why have you not escaped?', 'why'),
      ],
      why: [
        'Куда? Дорогу знаю только я, а я здесь. | Where to? I am the only one who knows the way, and I am here.',
        r('Тогда пошли вместе. | Then let us go together.', 'go'),
      ],
      go: [
        'Вспышку возьми. В ней плёнка вместо батареек, так её никто не включит. Отнеси Бартерову, он проявит. А я в деревню, сидеть. Я по сиденью соскучился, по бесплатному. | Take my flash lamp. There is a film in place of the batteries, so nobody will switch it on. Bring it to Barterov; he will develop it. I am off to the village to sit down. I have missed sitting for free.',
        r('Развязать. | Untie him.', undefined, { act: freeQuillan }),
      ],
      free: [
        'Снимок на память? Улыбнись. А, ты и так всегда такой. | A picture to remember this by? Smile. Oh, you always look like that.',
        r('Что на последних кадрах? | What is on the last frames?', 'frames'),
        bye,
      ],
      frames: [
        'Окно. И в окне я, с той стороны. Я туда не доходил. | A window. And behind it, me. I never got that far.',
        bye,
      ],
    },
  },

  // ── The bridge ──
  borkalin: {
    start: (g) => (g.flags.bridge_paid ? 'paid' : 'hello'),
    nodes: {
      hello: [
        'Лейтенант Боркалин, охрана моста. С этой стороны. С той тоже я, но там мне не сказали. Пятьсот рублей. | Lieutenant Borkalin, bridge guard. On this side. I guard the other side, too, but over there nobody told me. Five hundred roubles.',
        r('Заплатить 500. | Pay 500.', 'paid', { when: pays(500), act: (g) => { pay(g, 500); bridgePaid(g); } }), // biome-ignore format: an answer
        r('Письмо Пуговкина дошло. | Pugovkin’s letter has arrived.', 'letter', {
          when: (g) => g.flags.q_letter === 0,
        }),
        r('А завтрак туриста возьмёте? | Would you take a Tourist’s Breakfast?', 'tourist', {
          when: carries('tourist'),
        }),
        r('За что пятьсот? | Five hundred for what?', 'why'),
        bye,
      ],
      why: [
        'Двести за мост, двести за то, что он не падает. Сто мне, я нервничаю. | Two hundred for the bridge, two hundred for its not falling down. One hundred for me; I am nervous.',
        r('Ясно. | I see.', 'hello'),
      ],
      letter: [
        'Личный состав плакал. Строем. Проходи, сегодня мост бесплатный. Завтра забудь, что я это сказал. | The men wept. In formation. Pass; today the bridge is free. Tomorrow, forget that I said so.',
        r('Служу, чем могу. | I do what I can.', undefined, { act: bridgePaid }),
      ],
      tourist: [
        'Это... с перловкой? Три года не видел. Турист вернулся? | Is that... with barley? I have not seen one for three years. Did the tourist return?',
        r('Отдать завтрак. | Hand over the breakfast.', 'fed', { act: (g) => { takeFrom(g, 'tourist'); bridgePaid(g); } }), // biome-ignore format: an answer
        r('Самому нужен. | I need it myself.', 'hello'),
      ],
      fed: ['Проходи. Ты проверен. Перловка не врёт. | Pass. You have been checked. Barley does not lie.', bye],
      paid: [
        'Проходи. На середине не останавливайся, там ничья земля и сквозняк. | Pass. Do not stop in the middle; it is no man’s land, and draughty.',
        asks,
        bye,
      ],
      gossip: [gossip, bye],
    },
  },
  pugovkin: {
    start: (g) => (g.quests.q_letter ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Рядовой Пуговкин! То есть просто Пуговкин, я на перекуре. Вы в деревню ходите? Письмо бы маме. Отсюда почта не берёт, у нас ящик на том берегу. | Private Pugovkin! I mean, just Pugovkin, I am on a break. Do you go to the village? I have a letter for my mum. The post does not collect here; our box is on the other bank.',
        r('Давай, отнесу. | Give it to me.', 'thanks', { act: (g) => { addItem(g, { id: 'letter' }); startQuest(g, 'q_letter'); } }), // biome-ignore format: an answer
        r('Не по пути. | It is not on my way.'),
      ],
      thanks: [
        'Клаве отдайте. Только не читайте. Там про кашу. | Give it to Klava. Only do not read it. It is about porridge.',
        bye,
      ],
      after: [
        (g) => (g.flags.q_letter === 1 ? 'Меня весь пост теперь «едок» зовёт. Не знаете почему? | The whole post calls me “the eater” now. You would not know why?' : g.flags.q_letter === 0 ? 'Мама ответила! Пишет: «Ешь». | Mum answered! She writes: “Eat.”' : 'Ну как, отнесли? | Well, have you delivered it?'), // biome-ignore format: a page
        bye,
      ],
    },
  },
  babushka: {
    start: (g) => (g.flags.babushka_marks ? 'after' : g.quests.q_tea ? 'tea' : 'hello'),
    nodes: {
      hello: [
        'Не ходи туда. | Don’t go there.',
        r('Куда? | Where?', 'where'),
        r('Хорошо, не пойду. | All right, I shall not.'),
      ],
      where: [
        'Вот туда. И туда не ходи. Ох, зябко мне, голос садится, всего показать не могу. | There. And not there either. Oh, I am cold, and my voice is going; I cannot show you everything.',
        r('Принесу горячего. | I shall bring you something hot.', 'tea', { act: begins('q_tea') }),
        bye,
      ],
      tea: [
        'Ну, чего принёс? | Well, what have you brought?',
        r('Термос чая. | A flask of tea.', 'marks', { when: carries('tea'), act: (g) => { takeFrom(g, 'tea'); g.flags.babushka_marks = 'tea'; settle(g, 'q_tea', 0, 0, [['milk', 2]]); } }), // biome-ignore format: an answer
        r('Водку. Солдаты посоветовали. | Vodka. The soldiers recommended it.', 'sings', { when: carries('vodka'), act: (g) => { takeFrom(g, 'vodka'); g.flags.babushka_marks = 'vodka'; settle(g, 'q_tea', 1, 90, [['button']]); } }), // biome-ignore format: an answer
        r('Ещё иду. | I am on my way.'),
      ],
      marks: [
        'Вот спасибо. Давай карту. Сюда не ходи. Сюда. Тут лужа, но сюда тоже. | Thank you, dear. Give me your map. Don’t go here. Nor here. This is just a puddle, but don’t go there either.',
        bye,
      ],
      sings: [
        'Ой, мороз, мороз... Карту давай! Сюда не ходи! А сюда... сходи. Один раз живём. | Oh frost, dear frost... Give me that map! Don’t go here! But there... do go. We only live once.',
        bye,
      ],
      after: ['Не ходи туда. А туда я тебе отметила. | Don’t go there. And there I have marked it for you.', bye],
    },
  },

  // ── Beyond the river, and at the mill ──
  miller: {
    start: (g) => (isActive(g, 'q_mill') && g.flags.mill_clear !== undefined ? 'clear' : isDone(g, 'q_mill') ? 'after' : g.quests.q_mill ? 'wait' : 'hello'), // biome-ignore format: a start
    nodes: {
      hello: [
        'Видишь мельницу? Моя. Видишь собак? Не мои. А живут там они. | See that mill? Mine. See those dogs? Not mine. But it is they who live there.',
        r('Помогу с собаками. | I shall help you with the dogs.', 'how', { act: begins('q_mill') }),
        r('Может, им нужнее. | Perhaps they need it more.'),
      ],
      how: [
        'Можно силой. Можно колбасой: кинь поближе и отойди. Голодные, но не злопамятные. Злопамятные там вороны. | By force, or by sausage: drop it near them and step back. They are hungry, not resentful. It is the crows that bear grudges.',
        bye,
      ],
      wait: ['Гавкают. Значит, ещё дома. | They bark. So they are still at home.', bye],
      clear: [
        (g) => (g.flags.mill_clear === 1 ? 'Они мне хвостом машут. Все. Одновременно. Я не знал, что так бывает. | They wag their tails at me. All of them, at once. I did not know that could happen.' : 'Тихо. Спасибо. Тихо-то как. | Quiet. Thank you. How very quiet it is.'), // biome-ignore format: a page
        r('Живи. | Enjoy your home.', undefined, { act: (g) => settle(g, 'q_mill', g.flags.mill_clear === 1 ? 1 : 0, 300, [['12slug', 2], ['bread', 2]]) }), // biome-ignore format: an answer
      ],
      after: [
        'Плотина открыта, ходи. Муки нет, но есть мука. Ударение сам ставь. | The dam is open; cross it as you like. There is no flour, but I am milling over a few things.',
        bye,
      ],
    },
  },
  pump: {
    start: () => 'hello',
    nodes: {
      hello: [
        'Насос стоит с восемьдесят шестого, а вода течёт. Я слежу, чтобы не узнали друг о друге. | The pump has stood still since ’86, and yet the water runs. I make sure that they do not find out about each other.',
        r('Что на болоте? | What is in the bog?', 'bog'),
        r('Есть где переждать? | Is there any shelter?', 'rest'),
        bye,
      ],
      bog: [
        'Сапог. Культурный. Лифт. Не вставай в лифт. Жаба. Она только объявляет, но громко: как надуется, отходи с места. | A boot. Cultured. A lift. Do not step into the lift. A toad. It only makes announcements, but loud ones: when it swells, move.',
        bye,
      ],
      rest: [
        'Внизу сухо. Тайник не трогай, он не мой, но я к нему привык. | It is dry below. Leave the stash alone; it is not mine, but I have grown fond of it.',
        bye,
      ],
    },
  },
  compass: {
    start: (g) => (isDone(g, 'q_compass') ? 'after' : 'hello'),
    nodes: {
      hello: [
        'О, стук дошёл. Я Вадик. Компас. Шёл на север, пришёл в трубу. Нога вот. | Oh, so the tapping got through. I am Vadik. Compass. I was going north and arrived in a pipe. It is my leg.',
        r('Вот аптечка. | Here is a first-aid kit.', 'healed', { when: (g) => medkitId(g) !== undefined, act: (g, a) => heals(g, a, medkitId(g)!, 0) }), // biome-ignore format: an answer
        r('Есть только водка. | All I have is vodka.', 'drunk', { when: both(carries('vodka'), (g) => !medkitId(g)), act: (g, a) => heals(g, a, 'vodka', 1) }), // biome-ignore format: an answer
        r('Вернусь с аптечкой. | I shall come back with a kit.', undefined, { act: begins('q_compass') }),
      ],
      healed: ['Живой! Пойду домой. Это туда. Или туда. Держи, тайник мой отметил, север сверху. Кажется. | I live! I am going home. That way. Or that way. Here, I have marked my stash for you. North is at the top. I think.', bye], // biome-ignore format: a page
      drunk: ['Ну... тоже бинт. Внутренний. Дойду. Обижусь по дороге и дойду. | Well... that is a bandage, too. An inner one. I shall get there. I shall take offence on the way and get there.', bye], // biome-ignore format: a page
      after: ['Компас показывает на тебя. Ты железный, что ли? | My compass points at you. Are you made of iron?', bye],
    },
  },

  // ── The Dump ──
  marrik: {
    start: (g) => (has(g, 'passmark') || isDone(g, 'q_marrik') ? 'after' : g.quests.q_marrik?.stage ? 'ask' : 'hello'),
    nodes: {
      hello: [
        'Реестр вещей утраченных, забытых и ушедших по собственному желанию. Номер? | Register of things lost, forgotten, and departed at their own request. Number?',
        r('Девяносто восемь. | Ninety-eight.', 'number'),
        r('Меня послал Бартеров. | Barterov sent me.', 'barterov'),
      ],
      barterov: [
        'Он мне должен чайник. Номер? | He owes me a kettle. Number?',
        r('Девяносто восемь. | Ninety-eight.', 'number'),
      ],
      number: [
        'Девяносто восемь... Есть. Вещь поступила, вес небольшой, на ощупь тёплая. Описание вырвано. Печать поставлю, но у меня неполный реестр: один том унёс Почтальон. Его сумка в старой почте. Или полторы тысячи, тогда мне всё равно. | Ninety-eight... Here it is. Received; light; warm to the touch. The description has been torn out. I will stamp it, but my register is incomplete: the Postman has one volume in his bag, at the old post office. Or fifteen hundred, and I no longer mind.',
        r('Принесу сумку. | I shall bring the bag.', undefined, { act: marrikAsks }),
        r('Заплатить 1500. | Pay 1500.', 'stamp', { when: pays(1500), act: (g) => { marrikAsks(g); pay(g, 1500); stamped(g); } }), // biome-ignore format: an answer
      ],
      ask: [
        'Сумка или полторы тысячи. Зона терпеливая, я у неё учусь. | The bag, or fifteen hundred. The zone is patient, and I learn from it.',
        r('Вот сумка. | Here is the bag.', 'bag', { when: carries('postbag') }),
        r('Заплатить 1500. | Pay 1500.', 'stamp', { when: pays(1500), act: (g) => { pay(g, 1500); stamped(g); } }), // biome-ignore format: an answer
        trade,
        asks,
        bye,
      ],
      bag: [
        'Заказные за восемьдесят шестой. Все с уведомлением. Никто не уведомлён... Том тут. И твоя страница. Прочитать? | Registered letters of ’86, all with return receipts. Nobody ever returned one... Here is the volume, and your page. Shall I read it?',
        r('Прочитай. | Read it.', 'page', { act: (g) => { takeFrom(g, 'postbag'); stamped(g); earn(g, 400); } }), // biome-ignore format: an answer
        r('Не надо. Ставь печать. | Don’t. Just stamp it.', 'stamp', { act: (g) => { takeFrom(g, 'postbag'); stamped(g); earn(g, 400); } }), // biome-ignore format: an answer
      ],
      page: [
        '«Сдано добровольно. Обещал вернуться». Подпись твоя. Больше ничего. | “Handed in voluntarily. Promised to come back.” Your signature. Nothing else.',
        r('Спасибо. | Thank you.'),
      ],
      stamp: [
        'Тук. Слышал? Это лучшее место в моей работе. Северные ворота, потом поле. Иди по вчерашней борозде. | Thud. Did you hear that? It is the best part of my job. The north gate, and then the field. Follow yesterday’s furrow.',
        bye,
      ],
      after: [
        'Печать поставлена, претензии не принимаются. Товар принимается. | Stamped; no complaints accepted. Goods are.',
        trade,
        asks,
        bye,
      ],
      gossip: [gossip, bye],
    },
  },
  pelka: {
    start: (g) => (isActive(g, 'q_pelka') ? 'help' : has(g, 'valve') && isActive(g, 'q_valve') ? 'valve' : 'hello'),
    nodes: {
      help: [
        'Не подходите! То есть подходите! Собаки! Я в эфире! | Stay back! I mean, come! Dogs! I am on the air!',
        r('Сейчас. | One moment.'),
      ],
      hello: [
        'Говорит Свалка! ...Никто не слышит, лампа села. Последняя, родная. | This is the Dump! ...Nobody hears me; the valve has gone. My last one.',
        r('Где взять лампу? | Where can I find a valve?', 'where', { when: fresh('q_valve'), act: begins('q_valve') }),
        asks,
        bye,
      ],
      where: [
        'В вагонах, в почтовом был приёмник. Там ещё кто-то роет снизу. Стойте на досках. | In the wagons; there was a receiver in the mail van. Something digs from below there, too. Stand on the boards.',
        bye,
      ],
      valve: [
        'Тёплая! Включаем! Что сказать людям? Могу правду. Могу новости. | Warm! Here we go! What shall I tell people? I can do the truth. I can do the news.',
        r('Говори правду. | Tell the truth.', 'truth', { act: (g) => void (takeFrom(g, 'valve') && settle(g, 'q_valve', 0, 300, [['battery']])) }), // biome-ignore format: an answer
        r('Говори новости. | Tell the news.', 'lies', { act: (g) => void (takeFrom(g, 'valve') && settle(g, 'q_valve', 1, 700)) }), // biome-ignore format: an answer
      ],
      truth: [
        'Непривычно. Но попробую. «Внимание. Ничего не случилось». ...Страшно, да? | I am not used to it, but I will try. “Attention. Nothing has happened.” ...Frightening, isn’t it?',
        bye,
      ],
      lies: [
        '«На Свалке открыли море!» Чувствуете? Запахло солью. | “The Dump has opened a sea!” Can you feel it? One smells the salt.',
        bye,
      ],
      gossip: [gossip, bye],
    },
  },
  lom1: {
    start: (g) => (has(g, 'excavator') && isActive(g, 'q_lom') ? 'key' : isDone(g, 'q_lom') ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Лом Старший. Копать надо вниз, там всё, что упало. Брат хочет вбок. А ключ от экскаватора в яме у козлов. | Lom the Elder. One must dig down: whatever fell is there. My brother wants to dig sideways. And the excavator’s key lies in the goats’ pit.',
        r('Достану ключ. | I shall fetch the key.', undefined, { when: fresh('q_lom'), act: begins('q_lom') }),
        bye,
      ],
      key: [
        'Ключ! Ну? Вниз? | The key! Well? Down?',
        r('Вниз. | Down.', 'after', { act: (g) => void (takeFrom(g, 'excavator') && settle(g, 'q_lom', 0, 500, [['plumb']])) }), // biome-ignore format: an answer
        r('Спрошу и брата. | I shall ask your brother, too.'),
      ],
      after: [(g) => (g.flags.q_lom === 0 ? 'Глубже! Там тёплое! | Deeper! It is warm down there!' : 'Вбок он копает. А кто будет смотреть под ноги? | He digs sideways. And who will mind his feet?'), bye], // biome-ignore format: a page
    },
  },
  lom2: {
    start: (g) => (has(g, 'excavator') && isActive(g, 'q_lom') ? 'key' : isDone(g, 'q_lom') ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Лом Младший. Вниз все копают. А вбок никто! Там просторно! | Lom the Younger. Everybody digs down. Nobody digs sideways! There is so much room!',
        r('Разберитесь без меня. | Sort it out without me.'),
      ],
      key: [
        'Ты же видишь, за кем будущее? Оно сбоку. | You can see whose the future is, can’t you? It lies to the side.',
        r('Копай вбок. | Dig sideways.', 'after', { act: (g) => void (takeFrom(g, 'excavator') && settle(g, 'q_lom', 1, 500, [['bell']])) }), // biome-ignore format: an answer
        r('Подумаю. | I shall think about it.'),
      ],
      after: [(g) => (g.flags.q_lom === 1 ? 'Уже видно соседей! Машут! | I can see the neighbours! They are waving!' : 'Он роет себе яму. Я предупреждал. | He is digging himself a hole. I warned him.'), bye], // biome-ignore format: a page
    },
  },
  ustav: {
    start: (g) => (isActive(g, 'q_post') && (g.flags.postman_dead || has(g, 'postbag') || isDone(g, 'q_marrik')) ? 'done' : 'hello'), // biome-ignore format: a start
    nodes: {
      hello: [
        'Устав, Стража Знака. Охраняем поле от тех, кто идёт, и тех, кто идёт, от поля. Вопросы в письменном виде. | Ustav, Vowkeep of the Mark. We guard the field from those who come, and those who come from the field. Questions in writing.',
        r('Есть поручение? | Any errand for me?', 'post', { when: fresh('q_post') }),
        r('Кто пашет поле? | Who ploughs the field?', 'field'),
        asks,
        bye,
      ],
      field: ['В журнале написано «само». Почерк хороший. | The log says “by itself”. In a good hand.', bye],
      post: [
        'В старой почте Почтальон. Идёт, когда не смотрят. Принёс мне повестку, я расписался, и с тех пор не сплю. Избавьте нас от него. Или его от сумки, это, пожалуй, милосерднее. | There is a Postman in the old post office. He walks while nobody looks. He brought me a summons; I signed, and have not slept since. Rid us of him. Or him of his bag, which is perhaps kinder.',
        r('Займусь. | I shall see to it.', undefined, { act: begins('q_post') }),
        r('Сначала напишите. | Put it in writing first.'),
      ],
      done: [
        (g) => (g.flags.postman_dead ? 'Его больше нет? Занесу в графу «убыл». Почему-то не легче. | He is gone? I shall enter it under “departed”. It does not feel any lighter, somehow.' : 'Без сумки? Сидит и смотрит в небо? Порядок это или нет, не знаю. Но красиво. | Without his bag? He sits and looks at the sky? Whether that is order I do not know. But it is beautiful.'), // biome-ignore format: a page
        r('Рад помочь. | Glad to help.', undefined, { act: (g) => settle(g, 'q_post', g.flags.postman_dead ? 0 : 1, 600, [['receipt']]) }), // biome-ignore format: an answer
      ],
      gossip: [gossip, bye],
    },
  },
  gatekeeper: {
    start: (g) => (has(g, 'passmark') ? 'pass' : 'stop'),
    nodes: {
      stop: [
        'Без печати дальше только поле. А поле без печати не пускает само. Маррик у синего вагона. | Without a stamp there is only the field, and the field lets nobody in without a stamp. Marrik is at the blue carriage.',
        bye,
      ],
      pass: [
        'Печать круглая. Проходи. Назад смотреть можно, возвращаться лучше не сразу. | A round stamp. Pass. You may look back; better not come back at once.',
        r('Спасибо. | Thank you.'),
        asks,
      ],
      gossip: [gossip, bye],
    },
  },
  watchman: {
    start: (g) => (has(g, 'note') ? 'note' : isDone(g, 'q_note') ? 'after' : 'hello'),
    nodes: {
      hello: [
        'Сторожу луг. Зайдёшь в полдень, выйдешь вчера. Я сам туда не хожу. Вчера ходил. | I watch over the meadow. Go in at noon, come out yesterday. I never go in. I did yesterday.',
        r('Что за записка лежит у тропы? | What is that note by the path?', 'what'),
        bye,
      ],
      what: ['Не моя. Почерк, извини, твой. | Not mine. The handwriting, excuse me, is yours.', bye],
      note: [
        '«Не ходи». И что думаешь делать? | “Don’t go.” And what will you do?',
        r('Послушаюсь. Возьми её. | I shall obey. You keep it.', 'after', { act: (g) => void (takeFrom(g, 'note') && settle(g, 'q_note', 0, 0, [['medkit_army', 2], ['drop']])) }), // biome-ignore format: an answer
        r('Пойду. Раз сам пишу, значит, вернулся. | I shall go. If I wrote it, I came back.', 'brave'),
      ],
      brave: [
        'Логика железная. Середина луга мягкая. Передай мне вчерашнему, чтобы взял зонт. | Iron logic. The middle of the meadow is soft. Tell me of yesterday to take an umbrella.',
        bye,
      ],
      after: [(g) => (g.flags.q_note === 0 ? 'Двенадцать лет жду человека, который послушается. Дай руку пожму. | For twelve years I have waited for somebody who would obey. Let me shake your hand.' : 'О, ты. А ты ведь только завтра придёшь. | Oh, you. But you only come tomorrow.'), bye], // biome-ignore format: a page
    },
  },

  // ── Everybody else ──
  generic: {
    start: (_, { faction }) =>
      faction === 'bandit' || faction === 'military' || faction === 'vowkeep' ? faction : 'walker',
    nodes: {
      walker: [
        'Чего? Если в долг, то я не я. | What is it? If you want a loan, I am somebody else.',
        asks,
        r('Где тут опасно? | Where is it dangerous here?', 'danger'),
        bye,
      ],
      bandit: [
        'Разговор платный. Первая минута уже прошла. | Talking costs money. Your first minute is over.',
        asks,
        bye,
      ],
      military: ['Разговаривать не положено. Но скучно. | I am not allowed to talk. But I am bored.', asks, bye],
      vowkeep: [
        'Говорите по порядку. | Speak in order.',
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
        'Слушай... я, кажется, протекаю. Аптечка есть? | Listen... I seem to be leaking. Have you got a first-aid kit?',
        r('Держи, сейчас встанешь. | Here. You will be up in a moment.', 'better', { when: (g) => medkitId(g) !== undefined, act: helpWounded }), // biome-ignore format: an answer
        r('Нет. Держись. | No. Hang on.'),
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
  if (game.flags.intro_done) return;
  game.flags.intro_done = true;
  complete(game, 'q_window');
  startQuest(game, 'q_quillan');
  startQuest(game, 'q_kettle');
  if (!isQuillanFree(game)) {
    game.activeQuest = 'q_quillan';
    sendTeam(game);
  }
  game.emit({ t: 'autosave' });
}

function buttoned(game: Game): void {
  if (!takeFrom(game, 'button')) return;
  settle(game, 'q_button', 1, 0, [['milk', 2]]);
  revealStash(game, 'kesha_tree');
}

/** Whatever is worn stays on. */
function spareSuit(game: Game) {
  return game.inv.find(({ uid, id }) => IT[id]!.kind === 'suit' && game.slots.suit !== uid);
}
function hasSpareSuit(game: Game): boolean {
  return spareSuit(game) !== undefined;
}
function giveSuit(game: Game, actor: Actor): void {
  const suit = spareSuit(game);
  if (suit && item(game, suit.uid)) takeFrom(game, suit.id);
  actor.look = 'walker';
}

function bridgePaid(game: Game): void {
  game.flags.bridge_paid = true;
  for (const one of game.group('bridge_army')) one.hostile = false;
  news(game, ['Пост «Мост»', 'Bridge Post'], ['Один гражданин, одна квитанция, мост на месте. Пропустить.', 'One citizen, one receipt, the bridge is in place. Let him pass.'], 'military'); // biome-ignore format: news
}

function heals(game: Game, actor: Actor, with_: string, end: 0 | 1): void {
  startQuest(game, 'q_compass');
  if (!takeFrom(game, with_)) return;
  Object.assign(actor, { wounded: false, storyWound: false, hp: actor.maxHp, beh: 'guard' });
  actor.ai = newAI(game);
  settle(game, 'q_compass', end, end ? 0 : 150);
  if (end === 0) revealStash(game, 'compass_box');
}

function marrikAsks(game: Game): void {
  startQuest(game, 'q_marrik');
  setStage(game, 'q_marrik', has(game, 'postbag') ? 2 : 1);
}

function stamped(game: Game): void {
  takeFrom(game, 'receipt98');
  addItem(game, { id: 'passmark' });
  game.flags.stamped = true;
  complete(game, 'q_marrik');
  startQuest(game, 'q_plough');
  game.emit({ t: 'autosave' });
}

function dangers(game: Game): string {
  const places =
    game.levelId === 'garbage'
      ? ['В почте. Но туда не ходят, оттуда носят. | At the post office. One does not go there; things get delivered from there.', 'Северный луг. Вчера там было хуже, завтра узнаем. | The northern meadow. It was worse there yesterday; we shall know tomorrow.', 'Вагоны. Под ними кто-то роет. Стой на досках. | The wagons. Something digs under them. Stand on the boards.'] // biome-ignore format: places
      : ['У запруды в воде гудит. Рыба уже жареная. | The water hums at the weir. The fish come out fried.', 'Ферма. Кабаны фермеров пережили и хозяйство ведут лучше. | The farm. The boars outlived the farmers, and run it better.', 'Сад за деревней. Цветёт. В ноябре. | The orchard behind the village. It is in bloom. In November.']; // biome-ignore format: places
  return places[Math.floor(game.rng() * places.length)]!;
}
