import type { Text } from '../rules/records.ts';

/** What Cortexa, the dig's catalogue machine, has to say: sixty messages, dry and usually late. */
export const cortexa: Readonly<Record<string, Text>> = {
  // A courtyard with one statue
  hello: [
    'Кортекса, каталожная машина. Я у вас на поясе. Дышите, пожалуйста, реже.',
    'Cortexa, catalogue machine. I am on your belt. Please breathe less often.',
  ],
  invitation: [
    'Перевела надпись на воротах: «Приходите все». Надеюсь, это оборот речи.',
    'I have translated the gate: “Come, everybody.” I hope that is a figure of speech.',
  ],
  one: ['Внимание: к вам бежит гость. А. Уже не бежит.', 'Attention: a guest is running at you. Ah. Was.'],
  behind: ['Кстати, они приходят и сзади.', 'By the way, they also come from behind.'],
  second: [
    'По описи здесь второй револьвер. Он лежит перед вами. С начала смены.',
    'Our records list a second revolver. It lies in front of you. It has since your shift began.',
  ],
  quiet: ['Статуя цела. Я спрашивала только о статуе.', 'The statue is intact. The statue is all I asked about.'],
  ended: ['Пересчитала. Гостей больше, чем стульев. Намного.', 'I have counted. More guests than chairs. By far.'],

  // The avenue
  avenue1: [
    'Аллея помнит всех, кто по ней прошёл. Я помню шестьсот сорок килобайт.',
    'The avenue remembers all who walked it. I remember 640 kilobytes.',
  ],
  avenue2: [
    'Шипящий кувшин взрывается. Стреляйте издалека, лучше когда он среди своих.',
    'A jar that fizzes explodes. Shoot from afar, best while it is among friends.',
  ],
  avenue3: ['Записала: глина, две тысячи осколков. Клеить будете вы.', 'Noted: clay, two thousand pieces. You will be gluing them.'], // biome-ignore format: one message
  avenue4: ['Дробовик числится за бухгалтерией. Верните с чеками.', 'The shotgun belongs to Accounting. Return it with receipts.'], // biome-ignore format: one message
  avenue5: ['Аллея просит больше её не запоминать.', 'The avenue asks to be forgotten now.'],

  // The canyon
  canyon1: ['Здесь эхо. Эхо. Простите, это я.', 'There is an echo here. Echo. Sorry, that was me.'],
  canyon2: [
    'Камень из пращи летит медленно. Шаг в сторону. Или лопатой обратно.',
    'A slung stone flies slowly. Step aside. Or send it back with the shovel.',
  ],
  canyon3: [
    'Попрыгун прыгает туда, где вы стоите. Не стойте там.',
    'A hopper leaps at where you stand. Do not stand there.',
  ],
  canyon4: ['Река ушла отсюда сама. Ей тоже было шумно.', 'The river left on its own. It, too, found it noisy.'],
  canyon5: ['Сообщаю с опозданием: в каньоне был обходной путь.', 'A late notice: there was a way around the canyon.'],

  // The columns
  columns1: ['Колонн сто одна. В смете сто. Кто-то заметит.', 'A hundred and one columns. The estimate says a hundred. Somebody will notice.'], // biome-ignore format: one message
  columns2: [
    'Баран бежит прямо. Встаньте перед колонной. Затем не стойте перед колонной.',
    'A ram runs straight. Stand before a column. Then do not stand before a column.',
  ],
  columns3: ['Двустволка «Тёща» говорит дважды и сразу.', 'The Mother-in-Law says it twice, and at once.'],
  columns4: [
    'Старший Баран неуязвим. Кроме тех секунд, когда у него болит голова. Колонны слева. И справа.',
    'The Bellwether cannot be hurt. Except while he has a headache. Columns to your left. And right.',
  ],
  columns5: ['Колонн снова сто. Смета сошлась.', 'A hundred columns again. The estimate holds.'],

  // The oasis
  oasis1: ['Ночная смена. Надбавка двенадцать копеек в час.', 'Night shift. The bonus is twelve kopecks an hour.'],
  oasis2: [
    'Это были не комары. Скарабеи пикируют на звук шагов. Быстрое оружие помогает.',
    'Those were not mosquitoes. Scarabs dive at footsteps. Something quick helps.',
  ],
  oasis3: ['Пруд неглубокий. Там кто-то оставил лампу.', 'The pond is shallow. Somebody has left a lamp in it.'],
  oasis4: ['Караван просил передать: палатки можно не возвращать.', 'The caravan says: you may keep the tents.'],
  oasis5: ['Гранатомёт бросает через забор. Заборы пока не возражали.', 'The launcher throws over fences. No fence has objected yet.'], // biome-ignore format: one message

  // The quarry
  quarry1: ['Карьер закрыт. Табличку об этом сдали в музей.', 'The quarry is closed. The sign that says so is in the museum.'], // biome-ignore format: one message
  quarry2: [
    'Угли жаровни летят за вами. Их можно сбить, отбить или завести за угол.',
    'A brazier’s coals follow you. Shoot them, bat them, or lead them round a corner.',
  ],
  quarry3: ['С террасы видно больше. Вас тоже.', 'One sees more from a terrace. Of you, as well.'],
  quarry4: ['Камень на пирамиду выдан. Распишитесь за два миллиона блоков.', 'Stone for one pyramid issued. Please sign for two million blocks.'], // biome-ignore format: one message
  quarry5: ['Ракетница «Заказное»: доставка под роспись. Роспись можно не брать.', 'Registered Mail must be signed for. You may skip that part.'], // biome-ignore format: one message

  // The foot of the pyramid
  foot1: ['Вход по списку. Вас в списке нет. Меня есть.', 'Entry by list. You are not on it. I am.'],
  foot2: [
    'Пока глашатай трубит, гости не кончатся. Начинайте с того, кто громче.',
    'As long as a herald blows, there will be guests. Begin with the loud one.',
  ],
  foot3: ['Огнемёт греет всех одинаково. Даже тех, кто за дверью.', 'The flamer warms everybody alike. Even those behind a door.'], // biome-ignore format: one message
  foot4: [
    'Распорядителя бережёт регламент. Регламент держат глашатаи. Понимаете, к чему я?',
    'Protocol protects the Steward. The heralds hold the protocol. Do you see where I am going?',
  ],
  foot5: ['Вы в списке. Вычеркнули остальных.', 'You are on the list now. The others have been crossed out.'],

  // The gates
  gates1: ['За воротами ворота. Перевожу: «Открыто с другой стороны».', 'Behind the gate, a gate. It says: “Open on the other side.”'], // biome-ignore format: one message
  gates2: [
    'Дверь держит пули. После удара щитник открывается. Ещё двери не любят гранат.',
    'A door stops bullets. After a blow the doorman stands open. Doors also dislike grenades.',
  ],
  gates3: ['Лазер «Указка» проходит сквозь весь ряд. Ставьте гостей в ряд.', 'The Pointer goes through a whole row. Put the guests in a row.'], // biome-ignore format: one message
  gates4: ['Вторые ворота. Осталось меньше, чем было. Это всё, что я знаю о воротах.', 'The second gate. Fewer remain than before. That is all I know of gates.'], // biome-ignore format: one message
  gates5: ['За третьими воротами нет ворот. Поправка: есть.', 'Behind the third gate there is no gate. Correction: there is.'], // biome-ignore format: one message

  // The library
  library1: ['Тише. Это библиотека. Вам можно, вы по работе.', 'Quiet. This is a library. You may; you are on duty.'],
  library2: ['Не поворачивайтесь к статуям спиной. Я скажу почему, когда прочту.', 'Do not turn your back on the statues. I shall say why when I have read it.'], // biome-ignore format: one message
  library3: [
    'Прочла. Тихоня ходит, пока на неё не смотрят. Каменную берёт взрыв и ядро.',
    'I have read it. A Hush walks while nobody looks. In stone, only blasts and cannonballs hurt it.',
  ],
  library4: ['Каталог закончен. Книг ноль, читателей ноль. Порядок.', 'Catalogue complete. No books, no readers. Order at last.'], // biome-ignore format: one message
  library5: ['Библиотека благодарит за тишину. Наступившую.', 'The library thanks you for the silence. The one since.'],

  // The plain
  horizon1: ['Горизонт движется. Я проверила: это не вы.', 'The horizon is moving. I have checked: it is not you.'],
  horizon2: [
    'Каменщик бьёт по земле. Когда волна рядом, будьте в воздухе.',
    'A mason strikes the ground. When the wave arrives, be in the air.',
  ],
  horizon3: [
    'Хозяин прячет лицо за маской. Взорвите его кувшин у его же ног, и маска откроется.',
    'The Host hides behind a mask. Burst one of his jars at his own feet, and it opens.',
  ],
  horizon4: ['Столы накрыты на тысячу. Тысяча уже идёт.', 'The tables are laid for a thousand. The thousand are on their way.'], // biome-ignore format: one message
  horizon5: [
    'Смена окончена. Дверь без дома открыта. Сорок минут я вам запишу.',
    'Your shift is over. The door without a house is open. I shall credit you the forty minutes.',
  ],

  // Whenever it happens
  streak25: ['Двадцать пять подряд. Я сбилась на третьем.', 'Twenty-five in a row. I lost count at three.'],
  streak60: ['Шестьдесят. Столько сообщений у меня всего.', 'Sixty. That is as many messages as I have.'],
  firstSecret: ['Этого места в описи нет. Теперь есть.', 'This place is not on record. It is now.'],
  coffee: ['Кофе был двойной. Вы, наверное, заметили.', 'That was a double espresso. You may have noticed.'],
  lowHp: ['У вас мало здоровья. Лепёшки лежат там, где вы уже пробежали.', 'You are low on health. The bread is where you have just run past.'], // biome-ignore format: one message
  died: ['Сторож лежит. Записываю: «отдыхает».', 'The watchman is down. I am putting “resting”.'],
  shovel: ['Возвращать отправителю умеет лопата. Почта так не умеет.', 'The shovel returns things to the sender. The mail never learned to.'], // biome-ignore format: one message
  still: ['Вы не двигаетесь. Вас можно внести в каталог?', 'You are not moving. May I catalogue you?'],
};
