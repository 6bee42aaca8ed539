/*
 * Plays the family's scenes in the back room, from the oath to the failed embrace. join hands out
 * three jobs, report and returnSandwich strike off two of them, and `remaining` works out from the
 * flags what is still open. Nothing is counted separately, so the list cannot drift from the
 * flags. induct then empties the room and sets `inducted`.
 */
import type { Script } from '../kit/records.ts';
import type { Game } from '../kit/stage/game.ts';
import { lines } from '../kit/stage/lines.ts';

/** What the family still expects of its youngest members. */
export const remaining = ({ flags }: Game): string[] => [
  ...(flags.vottleDone ? [] : ['поставить мишку в лавку на вашей улице']),
  ...(flags.quennaDone ? [] : ['убрать свидетеля']),
  ...(flags.meatDone ? [] : ['вернуть Тот Самый Бутерброд']),
];

/** One becomes somebody's nephew, and at once something is missing. */
export function* join(g: Game): Script {
  // Walking and turning are finished before the first word, so the oath is spoken from one fixed
  // spot.
  yield g.walkTo('drovik', 96, 178);
  g.face('drovik', 'e');
  yield* lines`
    pabbet: Значит, это вы обыграли Вембрика. Такому человеку в этом доме подают стул. Стула нет, но вы его почувствуйте.
    drovik: Мы хотим в семью.
    pabbet: В семью хотят все, сын мой. А как услышат про взносы, сразу вспоминают, что у них есть своя.
    pabbet: Руку на иголку. Другую на сердце. Повторяйте за мной: «Снаружи я мягкий».
    drovik: Снаружи я мягкий.
    plimb: А я везде!
    pabbet: «А внутри у меня опилки, и я никому не скажу чьи».
    drovik: Внутри у меня завтрак, но я никому не скажу чей.
    pabbet: «А если предам, пусть меня постирают с чужими носками и повесят за уши».
    plimb: За уши! А можно просто так, без предательства?
    pabbet: Встаньте, племянники. Подойдите. На столе святыня.
    pabbet: Тот Самый Бутерброд. Босс надкусил его в девяносто первом, передумал и вместо обеда купил фабрику.
    pabbet: Мой отец видел эту горчицу молодой. Он был диваном и плакал пружинами.
    plimb: Можно понюхать историю?
    pabbet: Нельзя. Он…
  `(g);
  g.sfx('click');
  // The theft happens unseen: sounds and two lines in the dark are all the player gets. The
  // darkness has to be lifted again further down, since nothing else in this scene ends it.
  g.fx.dark = true;
  yield 0.6;
  g.sfx('door');
  yield g.line('dark', 'Пардон.');
  yield g.line('dark', 'Мерси.');
  g.sfx('door');
  yield 0.5;
  g.sfx('click');
  g.fx.dark = false;
  // Set together once the light is back. `meatStolen` reaches beyond this room: the card table
  // also reads it and turns players away.
  Object.assign(g.flags, { joined: true, meatStolen: true });
  yield* lines`
    pabbet: Где Бутерброд?!
    plimb: Я не брал! Я только собирался!
    pabbet: Никто не входил! Дверь скрипнула дважды, но она у нас нервная!
    drovik: Тут кто-то сказал «пардон».
    pabbet: Именем шва! Чужой вынес из дома хлеб! Значит, поручений теперь три.
    pabbet: Первое. На вашей улице есть лавка, а в лавке нет нашего мишки. Это грустно. Вот коробка.
  `(g);
  // Given in the middle of the talk, right after the line that announces the box and before the
  // second job is explained.
  g.give('bearbox');
  g.sfx('pickup');
  yield* lines`
    pabbet: Второе. Свидетель. Психолог с той же улицы. Наш парень полгода лежал у неё на кушетке и рассказывал. Всё. Уберите её.
    drovik: Уберём. В каком смысле?
    pabbet: В том самом. Камера будет смотреть.
    pabbet: И третье. Верните Бутерброд, пока босс не захотел перекусить.
    plimb: Три задания! Как в сказке! А в конце полцарства?
    pabbet: В конце обнимут.
  `(g);
}

/** What has been done since one was last here. */
export function* report(g: Game): Script {
  // Two flags, because the deed and its recognition are separate: after the faked scene the job
  // stays on the list until pabbet has been told. Setting the second flag also keeps this talk
  // from coming twice.
  if (g.flags.quennaFaked && !g.flags.quennaDone) {
    g.flags.quennaDone = true;
    yield* lines`
      pabbet: Видел. На шестом мониторе. Как она падала! Я пересматривал. Трижды.
      pabbet: На словах «передайте счёт моей маме» у меня отклеился глаз.
      drovik: Свидетеля больше нет.
      plimb: Она прямо сейчас есть! Ой. Ест! Она ела. Раньше. При жизни.
      pabbet: Чистая работа. Не считая ковра.
    `(g);
  }
  // This job was struck off where it was done, so there is no flag left to change here and `first`
  // has to keep the praise from repeating. If both jobs are new, both talks follow in one visit.
  if (g.flags.vottleDone && g.first('vottleReport'))
    yield* lines`
      pabbet: Мишка в лавке. Камера это видела, а потом вылетела в окно.
      drovik: От чувств.
      pabbet: Бывает. Первая наша камера вышла замуж.
    `(g);
}

/** The most famous sandwich in town comes home. */
export function* returnSandwich(g: Game): Script {
  g.drop('sandwich');
  // Must precede the question about what remains. With the other two jobs done the list is then
  // empty and the closing line is spoken; set later, the sandwich itself would still be on it.
  g.flags.meatDone = true;
  g.sfx('chime');
  yield* lines`
    pabbet: Он! Надкус на месте. Горчица на месте. Волос… волос новый.
    drovik: Это крысиный. Бонус.
    pabbet: Семья помнит добро, сын мой. И зло помнит. Для этого заведены две тетради, и добрая тоньше.
  `(g);
  if (!remaining(g).length) yield g.say('pabbet', 'Это было последнее поручение. Скажите слово, и начнём посвящение.');
}

/** They would have been embraced, had the sergeant not reported. */
export function* induct(g: Game): Script {
  yield g.say('pabbet', 'Братья! Сюда! У нас прибавление!');
  const guests = [
    ['cuddly', 66, 158],
    ['guard', 40, 178],
    ['lovey', 232, 176],
  ] as const;
  for (const [id, x, y] of guests) {
    g.sfx('door');
    // Guests left of the middle look east, the others west: cuddly at 66 and lovey at 232 both
    // face the centre.
    g.place(id, 'backroom', x, y, x < 160 ? 'e' : 'w');
    // Clears any pose brought along from an earlier scene and makes sure the guest can be seen.
    Object.assign(g.actor(id), { act: '', keepAct: false, visible: true });
    yield 0.3;
  }
  yield* lines`
    pabbet: Встаньте в середину. Сейчас каждый обнимет вас по одному разу. Кто не задохнётся, тот свой.
    lovey: Я первый. Я тренировался.
    cuddly: Тишина. Посвящение не терпит звуков.
  `(g);
  yield 0.7;
  yield g.line('roachvoice', 'СЭР! ВЕДУ ЗАПИСЬ, СЭР! ОБЪЕКТ «МАФИЯ» ДЫШИТ НОСОМ!');
  yield 0.6;
  yield* lines`
    guard: Что это было?
    plimb: Это я! У меня такой живот!
    roachvoice: НИКАК НЕТ! СЕРЖАНТ ТАРАКАН, СЫСКНОЕ БЮРО «ДРОВИК И», ВТОРОЙ ЭТАЖ, СТУЧАТЬ!
    drovik: Спасибо, сержант. Вольно.
    cuddly: Сыск. За нашим молоком. Он ел нашу клятву!
    lovey: А я уже придумал им прозвища…
    pabbet: Спокойно! В помещении не убиваем, ковры новые. Господа, вы на машине?
    drovik: Допустим.
    pabbet: Прекрасно. Мы тоже. Вы поедете вперёд, мы за вами. Всё как у людей.
    guard: Жду у тротуара.
  `(g);
  // pabbet goes too, though he was not among those called in. They leave one after another, a
  // quarter of a second apart, each with a door of his own.
  for (const id of ['guard', 'cuddly', 'lovey', 'pabbet']) {
    g.sfx('door');
    g.place(id, 'nowhere');
    yield 0.25;
  }
  // Raised after the last of them has gone, so whatever waits for this flag finds the four already
  // away.
  g.flags.inducted = true;
  yield* lines`
    plimb: Они ушли! И даже дверь за собой закрыли! Воспитанные!
    drovik: Они ждут на нашей улице. А железная дверь тут гудит, и сторожа у неё больше нет.
  `(g);
}
