import { away } from '#kits/games/minds.ts';
import { bark, say } from '../minds/actors.ts';
import type { Game } from '../rules/game.ts';
import type { Actor, Text } from '../rules/records.ts';
import { BARK } from './barks.ts';
import { lines } from './lines.ts';
import { QUESTS } from './quests.ts';

/** Jokes for the fire. */
export const jokes: readonly Text[] = lines(`
  Ходок спрашивает у аномалии: «Ты опасная?» Аномалия: «Подойди, не слышу». | A walker asks an anomaly: “Are you dangerous?” “Come closer,” it says, “I cannot hear you.”
  Встретились два детектора. Один пищит. Второй: «Да вижу я, вижу». | Two detectors meet. One beeps. “All right,” says the other, “I can see him.”
  Боркалин остановил машину: «Документы!» Водитель: «Так я без машины». Боркалин: «Штраф за отсутствие». | Borkalin stops a car: “Papers!” The driver: “But I have no car.” Borkalin: “Then there is a fine for that.”
  Кабан бежал на ходока, ходок отошёл. Кабан женился на стене. | A boar charged a walker, and the walker stepped aside. The boar is now married to the wall.
  «Бартеров, почём гвозди?» «Рубль». «А вчера полтинник!» «А вчера ты был здоров». | “Barterov, what do nails cost?” “A rouble.” “Yesterday it was half that!” “Yesterday you were well.”
  Ходок нашёл квитанцию на самого себя. Сдался. | A walker found a receipt for himself, and handed himself in.
  Что общего у лифта на болоте и премии? Все слышали музыку. | What have the lift in the bog and a bonus in common? Everybody has heard the music.
  Бабушка сказала: «Не ходи». Он не пошёл. Бабушка пошла. Вернулась с колбасой. | Grandmother said: “Don’t go.” He did not. Grandmother went, and came back with sausage.
  Новичок бросил болт. Болт вернулся с другом. | A newcomer threw a bolt. The bolt came back with a friend.
  «Доктор, меня никто не замечает». «Следующий!» Так у нас появились тихони. | “Doctor, nobody notices me.” “Next!” That is where hushes come from.
  Военный, бандит и ходок сидят в яме. Военный: «Я охраняю». Бандит: «Я взимаю». Ходок: «А я упал». | A soldier, a bandit and a walker sit in a pit. “I guard it,” says one. “I charge for it,” says the next. “I fell in,” says the third.
  Почему в зоне нет часов? Они есть. Это мы опаздываем. | Why are there no clocks in the zone? There are. It is we who are late.
  Тариф умер, попал к воротам. «Вход свободный», говорят. Он ушёл. Подвох. | Tariff died and came to the gates. “Admission is free,” they said. He left. It had to be a trick.
  Заходит цапля в столовую. Стоит. Час стоит, два. Повар: «Вам чего?» Цапля: «Мне отсюда видно». | A heron enters the canteen and stands there, one hour, two. “What would you like?” asks the cook. “I can see everything from here.”
  «Сколько ходоков нужно, чтобы вкрутить лампочку?» «Лампочка горит. Мы её не вкручивали. Уходим». | “How many walkers does it take to change a bulb?” “The bulb is on. We never put one in. We are leaving.”
  Один нашёл в зоне своё детство. Отобрали рогатку, поставили в угол. | A man found his childhood in the zone. It took away his catapult and stood him in the corner.
  Козёл-вахтёр спрашивает пропуск. Ходок показал. Козёл съел. Теперь пропуск у козла. | The porter goat asked for a pass. The walker showed it, and the goat ate it. Now the goat has a pass.
  «Мурашкин, сыграй что-нибудь весёлое!» «Оно на пятой струне». | “Murashkin, play something cheerful!” “That is on the fifth string.”
  Жаба объявила дождь. Пошёл. Жаба объявила отпуск. Не пошёл. | The toad announced rain, and it came. The toad announced holidays. They did not.
  Ходок вернулся домой, а там всё по-прежнему. Пришлось вернуться. | A walker went home and found everything as before. So he had to come back.
  Письмо в зону: «Как вы там?» Ответ пришёл раньше: «Кто это?» | A letter to the zone: “How are you all?” The answer came first: “Who is this?”
  Саня Второй спорил с Саней Первым. Победила дружба. Первого с тех пор не видели. | Sanya the Second had an argument with Sanya the First. Friendship won. The First has not been seen since.
  Что тяжелее, килограмм болтов или килограмм перьев? Перья. Я их нёс обратно. | What is heavier, a kilo of bolts or a kilo of feathers? Feathers. I had to carry them back.
  Мельник спросил у собак, чьё это всё. Собаки спросили, чей Мельник. | The Miller asked the dogs whose all this was. The dogs asked whose the Miller was.
  «Ты болт бросил?» «Бросил». «И что?» «Говорит, перезвонит». | “Did you throw the bolt?” “I did.” “And?” “It says it will call back.”
  Инструкция к антираду: «При улучшении обратитесь к врачу, ему будет интересно». | From the leaflet of Antirad: “If you feel better, see a doctor. He will be curious.”
  Шпала стукнулся головой о низкую облачность. | Sleeper hit his head on low cloud.
  Печка-Молчунья и дед сидели всю зиму рядом. Дед разговорился. Печка ушла. | The Silent Stove and an old man sat together all winter. The old man began to talk. The stove left.
  «Где выход из зоны?» «Там же, где вход». «А где вход?» «Закрыт с той стороны. Вежливо». | “Where is the way out?” “Where you came in.” “And where is that?” “Closed from the other side. Politely.”
  Копейка считал патроны и заснул. Проснулся богатым. | Copeck counted rounds and fell asleep. He woke up rich.
  Встал человек не с той ноги. Нога была не его. Извинились оба. | A man got up on the wrong foot. It was not his. Both apologised.
  Учёный спросил зону: «Почему?» Зона подумала и завела на него папку. | A scientist asked the zone: “Why?” The zone thought about it, and opened a file on him.
  Раньше грибы искали мы. | We used to be the ones looking for mushrooms.
  Лопух лечил зуб подорожником. Зуб прошёл. Мимо. | Burdock treated a tooth with plantain. The tooth passed. Right past him.
  «Пост номер четыре, доложите обстановку!» «Обстановка: стол, стул». | “Post Number Four, report on conditions!” “Conditions: one table, one chair.”
  Нашли чёрный ящик от вертолёта. В нём чёрные трусы. Чьи, засекречено. | They found the helicopter’s black box. It held black pants. Whose is classified.
  Ходок загадал желание на падающую звезду. Звезда: «Мужчина, не видите, я падаю». | A walker made a wish on a falling star. “Excuse me,” said the star, “I am in the middle of falling.”
  В Зольной часы на башне встали в обед. С тех пор обед. | The town clock of Cindervale stopped at lunchtime. It has been lunchtime ever since.
  Тётя Рая попробовала суп и сказала: «Кто-то его уже ел». | Aunt Raya tasted the soup and said: “Somebody has eaten this before.”`);

/** The one that they have been telling for years. Nobody has ever heard its end. */
export const endless: readonly Text[] = lines(`
  Заходит, значит, ходок в баню. А там генерал. | So a walker goes into a bathhouse, and there sits a general.
  Генерал ему: «Ты кто?» А ходок мокрый, отвечать неудобно. | “Who are you?” asks the general. But the walker is wet, and it is an awkward moment to answer.
  Тут открывается дверь, и входит второй. Тоже ходок. Но сухой. | Then the door opens, and a second one comes in. Also a walker. But dry.
  Нет, погоди. Сначала вошёл таз. | No, wait. First came the basin.
  Таз стоит, значит, и молчит. А генерал ему: «Вольно». | So the basin stands there, saying nothing, and the general says to it: “At ease.”
  Важно, что баня была на холме. Запомните холм. | It matters that the bathhouse stood on a hill. Remember the hill.
  Второй спрашивает: «А пар где?» Первый: «Вышел». Куда вышел? Вот. | The second asks: “Where is the steam?” “It has gone out,” says the first. Gone where? Exactly.
  Приходит жена генерала. Нет, не его. Но генерала. | In comes the general’s wife. Not his wife. But a general’s.
  Она с веником. Веник тоже важен, но позже. | She has a birch broom. The broom matters, too, but later.
  И тут ходок понимает, что таз-то его. С детства. | And now the walker understands that the basin is his. From his childhood.
  Генерал бледнеет. За окном корова. Ночь. Холм, помните? | The general turns pale. Outside the window there is a cow. It is night. You remember the hill?
  Корова говорит... нет, это из другого. Корова молчит. | The cow says... no, that is another one. The cow says nothing.
  И вот тогда второй, который сухой, медленно поворачивается и говорит... | And then the second one, the dry one, slowly turns round and says...
  ...кто суп помешал? Без меня? Ну вот, сбился. С начала. | ...who stirred the soup? Without me? There, I have lost my thread. From the beginning.`);

/** What is told of the player’s errands: he hears it when he comes back. */
export const rumours = ({ flags }: Game): Text[] =>
  Object.entries(QUESTS).flatMap(([id, { ends }]) => {
    const end = flags[id];
    return ends && typeof end === 'number' ? [ends[end]!.rumour] : [];
  });

/** Four people and one joke. Now and then another one fits in between, or somebody has heard something. */
export function atTheFire(game: Game, actor: Actor, dt: number): void {
  const { ai } = actor;
  ai.jokeT -= dt;
  if (ai.jokeT > 0) return;
  ai.jokeT = 15 + game.rng() * 22;
  if (away(actor, game.player) > 20) return;
  // Nobody interrupts: the next one speaks some seconds later.
  const { flags } = game;
  const now = game.realT;
  if (now < Number(flags.fireT ?? 0)) {
    ai.jokeT = 2 + game.rng() * 5;
    return;
  }
  flags.fireT = now + 6.5;
  const heard = rumours(game);
  const chance = game.rng();
  if (actor.id === 'murashkin' || chance < 0.25) {
    const at = Number(flags.endless ?? 0);
    say(game, actor, endless[at % endless.length]!);
    flags.endless = at + 1;
  } else if (chance < 0.45 && heard.length > 0) say(game, actor, heard[Math.floor(game.rng() * heard.length)]!);
  else if (chance < 0.8) {
    const at = Number(flags.joke ?? Math.floor(game.rng() * jokes.length));
    say(game, actor, jokes[at % jokes.length]!);
    flags.joke = at + 1;
  } else bark(game, actor, BARK.laugh!, true);
}
