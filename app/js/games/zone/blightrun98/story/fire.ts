/*
 * Keeps the talk at a campfire going: who speaks, what he says and how long the rest stay quiet.
 * The texts are cut into bilingual breaths once, when the module loads. After that atTheFire is to
 * be called over and over for an actor with the time that has passed, and whoever finds the fire
 * silent and his own jokeT run out takes the word. The turn is shared through game.flags: fireT is
 * the moment until which nobody speaks, teller and laugh hold a uid or 0 for nobody, and breath
 * counts how far the joke has come. tellOn speaks one breath per call and leaves the laugh to
 * somebody else.
 */
import { away } from '#kits/games/minds.ts';
import { bark, say } from '../minds/actors.ts';
import type { Game } from '../rules/game.ts';
import type { Actor, Text } from '../rules/records.ts';
import { BARK } from './barks.ts';
import { lines, readingTime } from './lines.ts';
import { QUESTS } from './quests.ts';

/** One joke in each line; a stroke stands where its teller takes a breath. */
const told = (text: string): readonly (readonly Text[])[] =>
  lines(text).map(([russian, english]) => {
    // The Russian side decides how many breaths there are, and the English is matched to it by
    // position. Both need the same number of strokes: with one too few in the English, the last
    // breath would have no translation. A stroke counts only with a space on either side.
    const translated = english.split(' / ');
    // The joke about the detector has two strokes, so it becomes three pairs, at 0, 1 and 2.
    return russian.split(' / ').map((breath, at): Text => [breath, translated[at]!]);
  });

/** Who is known for which jokes; `guests` are told by everybody else. */
export const jokes: Readonly<Record<string, readonly (readonly Text[])[]>> = {
  kesha: told(`
    Приходит ходок к Бартерову: «Почём гвозди?» — «Рубль». — «Да вчера полтинник был!» / «А вчера ты был здоров». | A walker comes to Barterov. “What are nails?” “A rouble.” “They were fifty copecks yesterday!” / “Yesterday you were well.”
    Продал я одному карту, на ней все тайники в округе. Через неделю прибегает злой: «Всё обошёл, везде пусто!» / «Правильно, — говорю. — Я же сам по ней ходил». | I sold a man a map with every stash around here. A week later he’s back, furious: “I’ve been to all of them, and they’re empty!” / “Of course they are,” I say. “It’s the map I used.”
    Сменялись ходок с бандитом: ружьё на сапоги. Ударили по рукам, разошлись. Один идёт в сапогах, радуется. Другой идёт с ружьём, радуется. / Шагов через двадцать тот, что с ружьём, подумал. И окликнул. | A walker and a bandit swap a gun for a pair of boots. They shake on it and go their ways. One’s got the boots, he’s happy. The other’s got the gun, he’s happy. / Some twenty steps on the one with the gun has a think. And calls the other one back.
    «Продаю детектор. За три года не пискнул». — «Так он сломан!» — / «Прежний хозяин не жаловался». — «А где прежний хозяин?» — / «Ну вот. Начинается». | “Detector for sale. Three years, and never a beep.” “Then it’s broken!” / “The last owner never complained.” “And where’s the last owner?” / “There you go. Always something.”
    Приходит ходок домой мокрый до нитки. Жена: «Я ж тебе плащ купила! Сапоги купила!» — / «Потому и мокрый. Хорошие вещи, жалко. Через реку на голове нёс». | A walker comes home soaked to the skin. “I bought you a raincoat!” says his wife. “I bought you waders!” / “That’s why I’m wet. They’re good things. I carried them across the river on my head.”
    Нашли двое артефакт: кто его держит, тот не стареет. Уговорились держать по году, по очереди. Первый отдержал, отдал. Ждёт год. «Давай, моя очередь!» / А второй ему: «Ты чего? Я ж только взял». | Two men find an artifact: whoever holds it doesn’t get older. They agree to take turns, a year each. The first has his year and hands it over. He waits a year. “Come on, it’s my turn!” / “What d’you mean?” says the other. “I’ve only just got it.”`),
  post4: told(`
    Генерал проверяет пост. «С того берега идёт человек. Ваши действия?» — «Спрашиваю пароль». — «Не ответил?» — «Стреляю». — «А если ответил?» / «Записываю, товарищ генерал. Нам его с весны не говорят». | A general inspects a post. “A man comes from the far bank. What do you do?” “Ask for the password.” “He doesn’t know it?” “I shoot.” “And if he does?” / “I write it down, sir. Nobody’s told us since spring.”
    Сапёр учит молодых: «Мина такая. Наступил, она щёлкнула. Стоишь, значит, живёшь. Сошёл, всё». — «И долго так стоять?» / «Не знаю. Я вот с утра лекцию читаю». | A sapper is teaching recruits. “This mine clicks when you step on it. As long as you stand there, you live. Step off, and that’s that.” “And how long can you stand there?” / “I don’t know. I’ve been lecturing since this morning.”
    Сбросили на пост ящик. На нём: «Вскрыть по особому приказу». Месяц сидели голодные, не вскрыли. Прилетает полковник: «Молодцы! Орлы! Вскрывайте». / Вскрыли. Сухари. И сверху приказ: «Вскрыть немедленно». | They drop a crate on a post. It says: “Open by special order only.” A month the men go hungry, and they don’t open it. In flies the colonel: “Well done, lads! Open it.” / They open it. Biscuits. And on top of them an order: “Open at once.”
    Сидят в яме солдат, бандит и ходок. Солдат: «Я эту яму охраняю». Бандит: «Я с неё деньги беру». / Ходок: «А я упал». | A soldier, a bandit and a walker sit in a pit. “I guard this pit,” says the soldier. “I charge for it,” says the bandit. / “I fell in,” says the walker.
    Вызывает меня третий пост: «Четвёртый, ты один?» Говорю: «Один». Он: «А кто у тебя за спиной?» / Я три дня не оборачивался. Потом вспомнил: печка. | Post Three calls me. “Four, are you alone?” “I’m alone,” I say. “Then who’s that behind you?” / Three days I didn’t turn round. Then I remembered: the stove.`),
  raya: told(`
    Вернулся мужик из зоны. Три года не было. Жена открывает: «Ты где был?» — «За хлебом ходил». — «А хлеб где?» / Постоял он, постоял. И пошёл за хлебом. | A man comes home from the zone. Three years he’s been gone. His wife opens the door. “Where have you been?” “I went for bread.” “And where’s the bread?” / He stood there, and he stood there. And off he went for bread.
    Бабка внуку всю жизнь: «За реку не ходи, там страх живёт». Вырос внук, не вытерпел, пошёл. Сидит за рекой мужик, борода до пояса, и ест бабкины пирожки. / Внук посмотрел и говорит: «Здравствуй, дед». | All his life a boy hears from his grandmother: “Don’t cross the river, a terror lives there.” He grows up, and he can’t stand it any longer, and he goes. Across the river sits a man with a beard down to his belt, eating Grandmother’s pies. / The boy looks at him and says: “Hello, Grandad.”
    Пришёл ко мне один. «Тётя Рая, — говорит, — у меня дар. Я чую, кто что думает». — «И что я думаю?» / Посидел, помолчал. Помыл посуду и ушёл. | A man came to me once. “Aunt Raya,” he says, “I’ve got a gift. I can feel what people are thinking.” “And what am I thinking?” / He sat there. He said nothing. He did the dishes and left.
    Доктор ходоку: «Пьёте?» — «Нет». — «Курите?» — «Нет». — «В зону ходите?» — «Нет». — «Так на что жалуетесь?» / «Врать устал». | “Do you drink?” asks the doctor. “No,” says the walker. “Smoke?” “No.” “Go into the zone?” “No.” “Then what’s the trouble?” / “I’m tired of lying.”
    Поймали люди Тарифа повариху: «Вари!» Сварила. «Соли, — говорит, — мало». Принесли соли. «Луку бы». Принесли луку. «А дрова кто колол? Это дрова?» / К вечеру приходит Тариф, а она ему: «Руки покажи». | Tariff’s people catch a cook. “Cook!” they say. She cooks. “It wants salt,” she says. They bring salt. “An onion would help.” They bring an onion. “And who split this wood? Do you call that wood?” / In the evening Tariff himself walks in, and she says to him: “Let’s see those hands.”`),
  quillan: told(`
    Попросил меня один: сними вон у той аномалии, девушке пошлю. Снял. Проявляю: он стоит, а аномалии нет. Пошёл ему показать. / Аномалия на месте. | A man asked me: take me by that anomaly, I’ll send it to my girl. I took him. I develop it: there he stands, and no anomaly. So I went to show him. / The anomaly was still there.
    Велел мне Тариф: «Сними так, чтобы боялись». Час снимал. И так он, и эдак, и нож в зубы. Не страшно. / Тогда я говорю: «С вас девятьсот». Вот тут и вышло. | Tariff says to me: “Take me so that people are afraid.” An hour I tried. This way, that way, with a knife in his teeth. Not frightening. / So I said: “That’ll be nine hundred.” And that’s the one that came out.
    На паспорт в зоне снимать нельзя. Просишь: «Смотрите сюда». А он: «Куда сюда?» / И ведь прав. | You can’t take passport pictures in the zone. You say: “Look over here.” And he says: “Over here where?” / And he’s right.`),
  guests: told(`
    Спрашивает новичок старика: «Как ты двадцать лет по зоне ходишь и живой?» — «А я всегда вторым иду». — «А если все захотят вторыми?» / «Так мы двадцать лет у калитки и стоим». | A newcomer asks an old man: “Twenty years in the zone, and still alive, how do you do it?” “I always walk second.” “And what if everybody wants to walk second?” / “That’s how we’ve come to stand at the wicket for twenty years.”
    Приехал учёный. «Отчего здесь пропадают люди?» — «Не знаю». — «А болты зачем кидаете?» — «Не знаю». — «Вы тут тридцать лет, и ничего не знаете?!» / «Те, кто знал, лежат вон там, вон там и вон там». | A scientist comes. “Why do people vanish here?” “I don’t know.” “Why do you throw bolts?” “I don’t know.” “You’ve been here thirty years, and you don’t know anything?” / “Those who did are over there, over there, and over there.”
    Помер ходок, приходит к воротам. «За что ж тебя, такого молодого?» — «Да впереди один шёл и кричал: тут безопасно!» — «Который?» / «А вон, крылья меряет». | A walker dies and comes to the gates. “So young! How did it happen?” “There was one in front of me, shouting that it was safe!” “Which one?” / “Him there, trying on the wings.”
    Помер Тариф. Стоит у ворот, а ему: «Проходите, бесплатно». Он назад пятится: / «Э, нет. Я сам так начинал». | Tariff dies. He stands at the gates, and they say: “Come in, it’s free.” He backs away. / “Oh no. That’s how I started.”
    Хорошее тут было место, грибное. / Раньше грибы искали мы. | This used to be a good place for mushrooms. / Those were the days when we looked for them.
    Идут двое ночью. «Гляди, фонарь. Свой кто-то, дорогу показывает». — «А чего он так низко?» — «Присел». — «А чего кричит?» / «Кричит: „Назад!“» — «Ну и жадина». | Two men walk at night. “Look, a lantern. One of ours, showing us the way.” “Why’s it so low?” “He’s sitting down.” “And what’s he shouting?” / “He’s shouting: go back!” “Greedy beggar.”
    «Ты куда такой нарядный?» — «В гости». — «К кому?» — «К Витьке». — «Так он же в Кислом Саду остался». / «Так я и говорю: ненадолго». | “Where are you off to, all dressed up?” “Visiting.” “Who?” “Vitka.” “But Vitka stayed in the Sour Orchard!” / “That’s why I’m not taking a coat.”`),
};

/** Fyodor’s joke, as far as he had got when he went for firewood. Murashkin keeps the place for him. */
export const endless: readonly Text[] = lines(`
  Заходит, значит, ходок в баню. А там генерал. | So a walker goes into a bathhouse, and there sits a general.
  Генерал ему: «Ты кто?» А ходок мокрый, с него течёт, ему отвечать неудобно. | “Who are you?” says the general. But the walker is wet, he’s dripping, it’s an awkward moment to answer.
  Тут, значит, открывается дверь, и входит второй. Тоже ходок. Но сухой. | Then the door opens, and a second one comes in. Also a walker. But dry.
  Нет, погоди, сперва таз. Таз там с самого начала стоит, большой, и генерал в нём по шею. | No, wait, first there’s the basin. It’s been there all along, a big one, and the general’s in it up to his neck.
  А баня, значит, на холме. Вот вы холм запомните, я потом спрошу. | And the bathhouse, you see, is on a hill. You remember that hill, I’ll be asking later.
  И довольный он, генерал, гладкий такой. Третий день сидит, вылезать не хочет. | And he’s pleased with himself, the general, all smooth. Three days he’s been sitting there, he won’t get out.
  Сухой огляделся и говорит: «А пар где?» И правда. Баня, а пару нет. | The dry one looks round and says: “Where’s the steam?” And it’s true. A bathhouse, and no steam.
  Приходит, значит, жена генерала. Не его жена. Но генерала. | And in comes the general’s wife. Not his wife. But a general’s.
  С веником она. Веник тоже важен, но позже. | She’s got a birch broom. The broom matters, too, but later.
  А за окном корова. Ночь, холм, помните? И корова. Стоит и смотрит так... устало. | And outside the window there’s a cow. It’s night, there’s the hill, remember? And a cow. It stands there and looks in, sort of... tired.
  Все, значит, молчат. Генерал в тазу, с мокрого капает, эта с веником. | So nobody says a word. There’s the general in his basin, the wet one dripping, her with the broom.
  И вот тогда второй, который сухой, медленно поворачивается и говорит... | And then the second one, the dry one, slowly turns round and says...
  ...И вот тут Федя встал. Дров, говорит, мало, я быстро. Ну, подождём. Давайте, значит, с начала. | ...And that’s when Fyodor got up. We’re low on wood, he says, I won’t be a minute. Well, we’ll wait. From the beginning, then.`);

/**
 * Comes first among the rumours as soon as flags.fyodor_home is set; it belongs to no entry in
 * QUESTS.
 */
const wood: Text = [
  'Утром у костра лежала вязанка. Берёза, сухая. Рая никому не дала к ней притронуться, сама жгла, по полену.',
  'There was a bundle of wood by the fire one morning. Birch, and dry. Raya let nobody touch it; she burnt it herself, log by log.',
];

/** What is told of the player’s errands: he hears it when he comes back. */
export const rumours = ({ flags }: Game): Text[] => [
  ...(flags.fyodor_home ? [wood] : []),
  ...Object.entries(QUESTS).flatMap(([id, { ends }]) => {
    // settle in hooks.ts stores the ending under the quest's own id. With flags.q_button at 1, the
    // fire hears ends[1].rumour of that quest.
    const end = flags[id];
    // Ending 0 is as real as ending 1, so the test asks for a number and not for a truthy value. A
    // quest that has no ends or no number yet adds nothing to the list.
    return ends && typeof end === 'number' ? [ends[end]!.rumour] : [];
  }),
];

/**
 * Whatever is told at the fire goes through here, so that each line also books the silence that
 * follows it. The pause may be negative, and then the next line comes a little before this one has
 * been read.
 */
const speak = (game: Game, actor: Actor, line: Text, pause = 2) => {
  say(game, actor, line);
  // The reading time is taken from the text in the player's language, since the two versions
  // differ in length. The sum lies on the realT clock, the same one that atTheFire compares it
  // with.
  game.flags.fireT = game.realT + readingTime(game.inLanguage(line)) + pause;
};

/** Four people and a fire. Each tells what he is known for, one after the other, and somebody laughs. */
export function atTheFire(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  const { flags, rng } = game;
  // Counted down before any return, so a man gets ready for his next turn even while the player is
  // far off or somebody else is talking.
  ai.jokeT -= dt;
  // Beyond 20 from the player nothing is told, not even the rest of a joke already begun. A
  // missing fireT counts as 0, so the first talk in a new game need not wait.
  if (away(actor, game.player) > 20 || game.realT < Number(flags.fireT ?? 0)) return;
  // The teller goes on as soon as his last breath has been read. This stands before the jokeT test
  // below, which he would fail in mid-joke because jokeT was set anew when he began.
  if (flags.teller === actor.uid) {
    tellOn(game, actor);
    return;
  }
  // Nobody interrupts, unless the teller has been called away.
  if (flags.teller && game.realT < Number(flags.fireT) + 3) return;
  // Reached when nobody is telling, or when the teller has let 3 pass after fireT without going
  // on. Clearing him frees the fire; his joke is not counted as told, so next time he starts it
  // from its first breath.
  flags.teller = 0;
  // The teller does not laugh at his own joke. The first other actor to get this far does, and
  // clearing the flag keeps it to one laugh for each joke.
  if (flags.laugh && flags.laugh !== actor.uid) {
    flags.laugh = 0;
    // The laugh sets the shared silence by hand, because bark does not pass through speak.
    flags.fireT = game.realT + 9;
    bark(game, actor, BARK.laugh!, true);
    return;
  }
  if (ai.jokeT > 0) return;
  // Between 16 and 36 until his next turn. It is set before the choice below, so it holds for a
  // rumour or a line of the endless joke as well as for a joke of his own.
  ai.jokeT = 16 + rng() * 20;
  // Built afresh at each turn, so an ending reached a moment ago can already be told. While the
  // list is empty, the length test below keeps the random pick from reading past it.
  const heard = rumours(game);
  if (actor.id === 'murashkin') {
    // His place in the joke lives in the flags and moves by one line at a turn. He never becomes
    // the teller, so others may speak between two of his lines and nobody is made to laugh.
    const at = Number(flags.endless ?? 0);
    // There are 13 lines, and the count itself is never wound back: at 13 the remainder is 0, and
    // he is in the bathhouse again.
    speak(game, actor, endless[at % endless.length]!);
    flags.endless = at + 1;
  } else if (heard.length > 0 && rng() < 0.25) speak(game, actor, heard[Math.floor(rng() * heard.length)]!);
  else {
    // The uid must not be 0, which stands for nobody. tellOn speaks at once, so fireT has a value
    // whenever there is a teller.
    flags.teller = actor.uid;
    // Has to be 0 before tellOn reads it, or the new joke would start at the breath where an
    // abandoned one broke off.
    flags.breath = 0;
    tellOn(game, actor);
  }
}

/** The next breath of his joke. */
function tellOn(game: Game, actor: Actor): void {
  const { flags } = game;
  // An actor without an id, or with one that has no jokes listed, tells from the common stock.
  const whose = actor.id && jokes[actor.id] ? actor.id : 'guests';
  const mine = jokes[whose]!;
  // The place is kept by stock and not by actor, so all who tell from guests move through one
  // sequence and do not repeat each other.
  const count = `joke_${whose}`;
  // The first joke of a stock is drawn by chance, the later ones follow in order. With quillan's
  // three jokes and a start at 2, the next count is 3, and 3 % 3 leads back to joke 0.
  const at = Number(flags[count] ?? Math.floor(game.rng() * mine.length));
  const breaths = mine[at % mine.length]!;
  const breath = Number(flags.breath);
  // Of three breaths the one at 2 is the last; a joke without a stroke is over with its breath 0.
  const isLast = breath >= breaths.length - 1;
  // Inside a joke the next breath comes 0.4 before the reading time is up, to keep it flowing.
  // After the point there is 1.2 of quiet before anybody may laugh.
  speak(game, actor, breaths[breath]!, isLast ? 1.2 : -0.4);
  flags.breath = breath + 1;
  // Written after every breath and not just the last. Otherwise the first draw would be lost, and
  // the second breath could come from another joke.
  flags[count] = isLast ? at + 1 : at;
  if (!isLast) return;
  // The turn is given up in the same call that speaks the last breath, while fireT still holds the
  // others back until it has been read.
  flags.teller = 0;
  flags.laugh = actor.uid;
}
