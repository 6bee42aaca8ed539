/** Every line of the game in English, under its Russian original; `{0}` and so on are what stands in it. */
export const english: Readonly<Record<string, string>> = {
  // Menus
  '2: СВЯТИЛИЩЕ ИСПЫТАНИЙ': '2: THE SHRINE OF ORDEALS',
  'Новая игра': 'New Game',
  'Как играть': 'How to Play',
  'Кого не жалко послать?': 'Whom can we spare?',
  Назад: 'Back',
  'В путь': 'Set Out',
  '{0}: уровень {1}, шагов {2}, скрижалей прочитано {3} из 7.': '{0}: level {1}, {2} steps, {3} of 7 tablets read.',
  'В главное меню': 'Main Menu',
  Выход: 'Exit',
  Пауза: 'Paused',
  Продолжить: 'Continue',
  Щелчок: 'Click',
  'идти, подойти и взяться: ящик, дверь, плакат, человек':
    'walk, or walk up and deal with it: box, door, poster, person',
  'Правая кнопка': 'Right button',
  'осмотр или атака': 'look or attack',
  Пробел: 'Space',
  'начать бой, закончить ход': 'begin a fight, end your turn',
  'прицельный удар: куда бить': 'aimed blow: where to strike',
  'рюкзак, персонаж, планшет с картой': 'backpack, character, wrist pad with the map',
  'закрыть, пауза': 'close, pause',
  'В бою шаг стоит одно очко действия, удар столько, сколько написано на оружии. Красные плиты в полу можно обойти или обезвредить. Читайте стены: они пригодятся.':
    'In a fight a step costs one action point, a blow as many as the weapon says. Red plates in the floor can be walked around or disarmed. Read the walls: they will come in handy.',
  Понятно: 'Got It',
  'Испытание не пройдено': 'Ordeal Failed',
  'В Гавани подождут ещё немного и выберут следующего. Говорят, у них уже есть на примете человек, которого не жалко.':
    'The Haven will wait a little longer and then choose the next one. Word is they already have somebody in mind whom nobody will miss.',
  'Ещё раз': 'Start Over',
  'С последней двери': 'From the Last Door',
  'Дверь запомнена: если что, начнёте отсюда.': 'The door will remember you: if anything happens, you begin here.',
  'Дверь вас не запомнила: для записи нет места.': 'The door will not remember you: there is no room to write.',
  'Потянуть картинку': 'Drag the picture',
  'осмотреться; первый же шаг вернёт вид к вам': 'look around; your next step brings the view back',
  '{0} (×{1})': '{0} (×{1})',
  'Вы погибли.': 'You have died.',

  // The story
  'Море ушло девяносто лет назад и обещало вернуться. Корабли остались его ждать, а в кораблях остались люди.':
    'The sea left ninety years ago and promised to come back. The ships stayed to wait for it, and in the ships stayed people.',
  'Сухая Гавань живёт тем, что мимо идут караваны. Караваны идут на маяк. Позавчера лампа маяка перегорела.':
    'Dry Haven lives off the caravans that pass by. The caravans steer by the lighthouse. The day before yesterday its lamp burned out.',
  'Новая лампа есть по ту сторону хребта, а сквозь хребет ведёт одна дорога: Святилище Испытаний. Нужен был человек крепкий, надёжный и уважаемый.':
    'There is a new lamp beyond the ridge, and one road through it: the Shrine of Ordeals. It called for somebody strong, reliable and respected.',
  'Таких решили поберечь. Послали вас.': 'It was decided to keep those safe. They sent you.',
  'Дверь за спиной закрылась. Ручки изнутри нет: предки верили в мотивацию.':
    'The door has closed behind you. There is no handle inside: the ancients believed in motivation.',
  'Щелчок по полу — идти. Щелчок по вещи — подойти и взяться за неё. Правая кнопка — осмотр или атака.':
    'Click the floor to walk. Click a thing to walk up and deal with it. The right button switches between looking and attacking.',
  'Между колоннами что-то цокает. Лап слышно больше, чем хотелось бы.':
    'Something clicks between the pillars. There are more feet to it than one would like.',
  'Гермодверь. Рядом щель для жетона и табличка: «Опоздавшие допускаются по одному».':
    'A pressure door. Beside it a slot for a token and a sign: "Latecomers are admitted one at a time."',
  '[Репродуктор] Граждане! Начинаем занятие номер два. Тема: «Вы уже опоздали».':
    '[Loudspeaker] Citizens! We begin lesson number two. Its subject: "You Are Already Late."',
  '[Репродуктор] Манекены, прошу поприветствовать группу.': '[Loudspeaker] Dummies, please welcome the group.',
  'Камера окуривания. Пол выложен неровно, и неровности эти кто-то смазывает.':
    'The gas chamber for mask drill. The floor is uneven, and somebody keeps its unevenness well oiled.',
  'Учебный класс. На последней парте сидит отличник и не моргает.':
    'A classroom. At the last desk sits the top pupil and does not blink.',
  'Пахнет чаем. Девяносто лет под землёй, и пахнет чаем.':
    'It smells of tea. Ninety years underground, and it smells of tea.',
  'За дверью темно, тепло и дышит. С той стороны тянет ветром. Настоящим.':
    'Beyond the door it is dark, warm and breathing. There is wind from the other side. Real wind.',
  'Гнездо. В середине лежит камень. Камень поднимает хвост.':
    'A nest. In the middle lies a boulder. The boulder raises its tail.',
  'Решётка склада заперта. Аппарат рядом с ней прокашлялся и включил лампочку.':
    'The grating of the store is locked. The machine beside it has cleared its throat and switched on a little lamp.',
  'Свет впереди белый, и у него есть запах: полынь и соль.':
    'The light ahead is white, and it has a smell: wormwood and salt.',
  'К маяку поднимались вдвоём, молча: один нёс лампу, другой считал ступени и сбивался на сорока.':
    'Two climbed to the lighthouse without a word: one carried the lamp, the other counted the steps and lost count at forty.',
  'Когда зажёгся свет, внизу насчитали на одного человека больше, чем посылали. Кто-то спросил, где его носило двадцать один год. «Задержался», — сказал Воссли.':
    'When the light came on, those below counted one more than had been sent. Somebody asked where he had been for twenty-one years. "Held up," said Vossley.',
  'На барже, названной его именем, он теперь ведёт урок труда. Чайник принёс свой.':
    'On the barge that bears his name he now teaches handicraft. He brought his own kettle.',
  'Лампа встала в гнездо с первого раза, и свет лёг на песок до самых дальних мачт.':
    'The lamp went into its socket at the first try, and the light lay on the sand as far as the last masts.',
  'В Святилище с тех пор оставляют не ракушки, а письма. Привратник отвечает на каждое, коротко и с ошибками. Последнее кончалось словами: «Весной, может, и зайду».':
    'Since then people leave letters at the Shrine instead of shells. The gatekeeper answers each of them, briefly and misspelled. The last one ended: "Might drop by in spring."',
  'Караваны вернулись на третью ночь. Весной в Гавани поставили на стол лишнюю чашку.':
    'The caravans were back on the third night. In spring the Haven laid the table with one more cup.',
  'Лампа встала в гнездо, и песок на миг стал похож на воду.':
    'The lamp went into its socket, and for a moment the sand looked like water.',
  'О старике в Гавани рассказали честно: дрался хорошо, проиграл лучше. Глафира, которой под восемьдесят, собрала узелок и ушла к хребту. Сказала, вернуть штормовку на перешив.':
    'The Haven was told the truth about the old man: he fought well and lost better. Glafira, who is going on eighty, packed a bundle and left for the ridge. To take back that jacket for mending, she said.',
  'Караваны вернулись на третью ночь. Глафиры пока нет, но дым над хребтом теперь двойной.':
    'The caravans were back on the third night. Glafira is not, but there are two trails of smoke above the ridge now.',
  'Лампа встала в гнездо, и свет лёг на песок до самых дальних мачт.':
    'The lamp went into its socket, and the light lay on the sand as far as the last masts.',
  'О привратнике никто не спросил, и вы никому не сказали. Только баржа с его именем на борту стоит прямо на пути луча, и каждые двадцать секунд имя видно всей Гавани.':
    'Nobody asked about the gatekeeper, and you told nobody. But the barge with his name on its side stands right in the path of the beam, and every twenty seconds all the Haven can read it.',
  'Караваны вернулись на третью ночь. Вы теперь человек крепкий, надёжный и уважаемый. В следующий раз вас поберегут.':
    'The caravans were back on the third night. You are somebody strong, reliable and respected now. Next time they will keep you safe.',

  // The three who can be spared
  'Мотя Крюк': 'Motya Hook',
  'Докер. Поднимает якорь, роняет якорь. Роняет чаще. Сильный и живучий, в ловушки наступает от души.':
    'A docker. Lifts anchors, drops anchors. Drops more of them. Strong and hard to kill, steps into traps with all his heart.',
  'Тоня Сорока': 'Tonya Magpie',
  'Найдёт всё, что плохо лежит, и всё, что хорошо спрятано. Видит плиту в полу и кошелёк в темноте.':
    'Finds whatever lies about and whatever is well hidden. Sees a plate in the floor and a purse in the dark.',
  'Жора Балабол': 'Zhora Gab',
  'Должен всему посёлку и со всеми в хороших отношениях. Дерётся неохотно, зато договорится и с дверью.':
    'Owes money to the whole settlement and is on good terms with all of it. Fights if he must, but could talk round a door.',

  // The console and its panels
  Прицел: 'Aim',
  'Выбрать, куда бить (A)': 'Choose where to strike (A)',
  'Клавиша {0}': 'Key {0}',
  Меню: 'Menu',
  'Очки действия': 'Action points',
  'Броня ': 'Armor ',
  'Уровень ': 'Level ',
  Рюкзак: 'Backpack',
  Персонаж: 'Character',
  Планшет: 'Wrist Pad',
  'Отравление ({0})': 'Poisoned ({0})',
  'Есть очки навыков': 'Skill points to spend',
  'Ваш ход': 'Your turn',
  'Ход противника': "Enemy's turn",
  Атака: 'Attack',
  Осмотр: 'Look',
  'В бой': 'Fight',
  'Конец хода': 'End Turn',
  Ждите: 'Wait',
  '{0} ОД': '{0} AP',
  'Сменить оружие (I)': 'Change weapon (I)',
  '{0} секунд': '{0} seconds',
  'Часовой механизм от кухонной плиты. На сколько завести?': 'Clockwork from a kitchen stove. How long shall it run?',
  Передумать: 'Think Again',
  'Отойдите на пять шагов!': 'Stand five paces away!',
  'Не достать.': 'Out of reach.',
  'Попадание {0} %.': 'Chance to hit {0} %.',
  ', не хватает ОД': ', not enough AP',
  'Шагов: {0}{1}': 'Steps: {0}{1}',
  Убрать: 'Put Away',
  'Взять в руку': 'Take in Hand',
  Снять: 'Take Off',
  Надеть: 'Put On',
  'Использовать (2 ОД)': 'Use (2 AP)',
  Использовать: 'Use',
  'Урон {0}': 'Damage {0}',
  вплотную: 'hand to hand',
  'до {0} клеток': 'up to {0} tiles',
  'Броня +{0}': 'Armor +{0}',
  'смягчает {0}': 'takes {0} off each hit',
  'снимает яд': 'cures poison',
  '{0} / {1} ОЗ': '{0} / {1} HP',
  Сила: 'Strength',
  'Урон в ближнем бою и запас здоровья.': 'Damage hand to hand, and some health.',
  Восприятие: 'Perception',
  'Замечает плиты в полу и мелочи в людях.': 'Notices plates in floors and small things about people.',
  Выносливость: 'Endurance',
  'Здоровье сейчас и с каждым уровнем.': 'Health now and with each level.',
  Обаяние: 'Charm',
  'Помогает словам дойти.': 'Helps words to get through.',
  Смекалка: 'Wits',
  'Чаще находит слабое место.': 'Finds the weak spot more often.',
  Ловкость: 'Agility',
  'Очки действия и броня.': 'Action points and armor.',
  'Ближний бой': 'Hand to Hand',
  'Острога, ключ и кулаки.': 'Fish spear, wrench and fists.',
  Стрельба: 'Shooting',
  'Гарпунное ружьё.': 'The harpoon gun.',
  Ловушки: 'Traps',
  'Заметить плиту и заклинить её.': 'Notice a plate and jam it.',
  Речь: 'Speech',
  'Открывает ответы, которых иначе нет.': 'Opens answers that are not there otherwise.',
  Врачевание: 'Healing',
  'Лекарства помогают сильнее.': 'Remedies help more.',
  'Навыки: свободно {0}': 'Skills: {0} points free',
  Навыки: 'Skills',
  Уровень: 'Level',
  'Растёт с опытом.': 'Grows with experience.',
  Опыт: 'Experience',
  'За бои, находки и разговоры.': 'For fights, finds and talks.',
  Здоровье: 'Health',
  'Очки здоровья.': 'Health points.',
  '{0}, {1} ОД': '{0}, {1} AP',
  Карта: 'Map',
  Задание: 'Task',
  Скрижали: 'Tablets',
  'Пусто. Скрижали висят на стенах: подойдите и прочтите.':
    'Empty. The tablets hang on the walls: walk up and read them.',
  'Прицельный удар': 'Aimed Blow',
  Заряд: 'Charge',

  // Things to carry
  Кулаки: 'Fists',
  'Всегда с собой. Лучше, чем ничего, и ровно на столько же.':
    'Always at hand. Better than nothing, and by exactly that much.',
  Острога: 'Fish Spear',
  'Ею били рыбу, пока была рыба. Достаёт через клетку.': 'It was for fish, while there were fish. Reaches over a tile.',
  'Газовый ключ': 'Pipe Wrench',
  'Второй номер. Чугун, сорок сантиметров убедительности. Бьёт больно, но только вплотную.':
    'Size two. Cast iron, forty centimeters of persuasion. Hits hard, but only close up.',
  'Гарпунное ружьё': 'Harpoon Gun',
  'Сухогрузу «Заря-40» оно было ни к чему, поэтому сохранилось. Бьёт далеко, перезаряжается долго.':
    'The freighter Dawn 40 had no use for it, so it has lasted. Shoots far, loads slowly.',
  Гарпун: 'Harpoon',
  'Стальной прут с зазубриной. Летит один раз.': 'A steel rod with a barb. Flies once.',
  Штормовка: 'Storm Jacket',
  'От шторма. Штормов не было девяносто лет, так что как новая.':
    'Against storms. There have been none for ninety years, so it is as good as new.',
  'Спасательный жилет': 'Life Vest',
  'Оранжевый, пробковый. На суше спасает от клешней.': 'Orange, made of cork. On dry land it saves you from claws.',
  'Сушёная ламинария': 'Dried Kelp',
  'Бабушка говорила: от всего. Возвращает 6–10 ОЗ, если прожевать.':
    'Good for everything, Grandmother said. Gives back 6–10 HP to those who can chew it.',
  'Аптечка экипажа': 'Crew First Aid Kit',
  'Жестяная коробка с красным крестом. Внутри всё, чего нет в посёлке. Возвращает 18–26 ОЗ.':
    'A tin box with a red cross. In it is everything that the settlement lacks. Gives back 18–26 HP.',
  Противоядие: 'Antidote',
  'Пузырёк с надписью «от хвостатых». Снимает отравление и возвращает 3–5 ОЗ.':
    'A vial labeled "against things with tails". Cures poison and gives back 3–5 HP.',
  'Жетон допуска': 'Admission Token',
  'Алюминиевый кружок: «К занятию № 2 допущен». Подходит к щели у гермодвери.':
    'An aluminum disc: "Admitted to Lesson No. 2". Fits the slot beside the pressure door.',
  'Подрывной заряд': 'Blasting Charge',
  'Брусок в вощёной бумаге и часовой механизм от кухонной плиты. Кладут под дверь и уходят. Быстро.':
    'A block in waxed paper and the clockwork of a kitchen stove. One puts it under the door and leaves. Quickly.',
  'Лампа маяка': 'Lighthouse Lamp',
  'Тысяча ватт в стружке и газете. На газете пишут, что море отступило на метр и скоро вернётся.':
    'A thousand watts in wood shavings and newspaper. The paper says that the sea has drawn back a meter and will soon return.',

  // Where to strike
  Панцирь: 'Shell',
  Корпус: 'Body',
  Туловище: 'Torso',
  'просто больно': 'just hurts',
  Лапы: 'Legs',
  Колёса: 'Wheels',
  Ноги: 'Legs',
  'ходит вдвое медленнее': 'walks half as fast',
  Клешни: 'Claws',
  Манипулятор: 'Arm',
  'Рука с клинком': 'Weapon Arm',
  'бьёт вполсилы': 'strikes at half strength',
  Жало: 'Sting',
  'больше не отравит': 'will poison nobody any more',
  'Блок памяти': 'Memory Unit',
  Голова: 'Head',
  'пропустит ход': 'misses a turn',
  Глаза: 'Eyes',
  Фотоэлемент: 'Photocell',
  'почти не попадает': 'hardly hits anything',

  // Who and what is in the Shrine
  Гермодверь: 'Pressure Door',
  'Взрывозащитная дверь': 'Blast Door',
  'Решётка склада': 'Store Grating',
  'Таз для подношений': 'Offering Bowl',
  'Ящик дежурного': "Duty Officer's Box",
  'Шкаф спецодежды': 'Workwear Locker',
  'Стол преподавателя': "Teacher's Desk",
  'Оружейный ящик': 'Weapons Crate',
  'Сундук привратника': "Gatekeeper's Chest",
  'Мешок привратника': "Gatekeeper's Bag",
  Вещмешок: 'Kitbag',
  'Ящик с лампой': 'Lamp Box',
  'Молодой скорпион': 'Young Scorpion',
  Скорпион: 'Scorpion',
  'Манекен № 1': 'Dummy No. 1',
  'Манекен № 2': 'Dummy No. 2',
  'Манекен-отличник': 'Top-Pupil Dummy',
  Воссли: 'Vossley',
  Матка: 'The Matron',
  'Член комиссии': 'Board Member',

  // What happens
  '[Восприятие] Вы заметили замаскированную нажимную плиту в полу! ({0}, {1})':
    '[Perception] You have noticed a hidden pressure plate in the floor! ({0}, {1})',
  'ЩЕЛЧОК! Вы наступили на ловушку! Из стены вылетел дротик и нанес {0} урона!':
    'CLICK! You have stepped on a trap! A dart flew out of the wall and did {0} damage!',
  '-{0} HP (Ловушка)': '-{0} HP (Trap)',
  '{0} пуст.': '{0}: empty.',
  'Вы обыскали {0} и нашли: {1} ({2} шт.)!': '{0}: you have searched it and found: {1} ({2})!',
  'Получено опыта: {0}.': 'Experience gained: {0}.',
  'Новый уровень: {0}! Очков навыков: {1} (лист персонажа, клавиша C).':
    'A new level: {0}! Skill points: {1} (character sheet, key C).',
  '«Гражданин, пройдите в укрытие!»': '"Citizen, proceed to the shelter!"',
  '«Не создавайте панику, создавайте очередь!»': '"Do not form a panic, form a queue!"',
  '«Наденьте противогаз, или я надену!»': '"Put on your gas mask or I will!"',
  '«Упражнение повторить!»': '"Repeat the exercise!"',
  'Начинается бой. Ваш ход.': 'A fight begins. Your turn.',
  'Бой завершен. Все ближайшие враги повержены.': 'The fight is over. All enemies near you are beaten.',
  'Враги далеко. Вы вышли из режима боя.': 'The enemies are far away. You have left the fight.',
  ' Кажется, отпускает.': ' It seems to wear off.',
  'Яд отнимает {0} ОЗ.{1}': 'The poison takes {0} HP.{1}',
  'Не дойти: нужно {0} ОД, осталось {1}.': 'Too far: it takes {0} AP, and {1} are left.',
  'Туда не пройти.': 'There is no way there.',
  '{0}: не достать. Подойдите ближе.': '{0}: out of reach. Go closer.',
  'Не хватает ОД: нужно {0}, осталось {1}.': 'Not enough AP: it takes {0}, and {1} are left.',
  '{0}: нечем зарядить.': '{0}: nothing to load it with.',
  '{0}{1}: промах. {2}': '{0}{1}: a miss. {2}',
  мимо: 'miss',
  'Критический удар! ': 'Critical hit! ',
  '{0}{1}{2}: {3} урона. {4}': '{0}{1}{2}: {3} damage. {4}',
  'Враг {0} уничтожен!': '{0} is destroyed!',
  'Не хватает ОД: нужно {0}.': 'Not enough AP: it takes {0}.',
  '{0}: +{1} ОЗ.': '{0}: +{1} HP.',
  '{0} приходит в себя.': '{0} comes to.',
  '{0}: {1}, {2} урона.': '{0} {1}: {2} damage.',
  'Кулак приходится куда надо.': 'The fist lands where it should.',
  'Коротко, без замаха.': 'Short, without a swing.',
  'Рука помнит портовые вечера.': 'The hand remembers evenings in the port.',
  'Чугун убеждает.': 'Cast iron persuades.',
  'Ключ ложится плашмя.': 'The wrench lands flat.',
  'Отворачивает лишнее.': 'It unscrews what is not needed.',
  'Острога находит щель.': 'The spear finds a gap.',
  'Зубцы входят и выходят.': 'The prongs go in and out.',
  'Удар снизу, как на рыбу.': 'From below, as for fish.',
  'Гарпун летит один раз и не зря.': 'The harpoon flies once, and not in vain.',
  'Тетива хлопает, прут уходит по перья.': 'The string slaps, the rod sinks in to its end.',
  'Удар уходит в темноту.': 'The blow goes into the dark.',
  'Отскочило.': 'It glanced off.',
  'На ладонь правее, чем стоило.': 'A hand too far to the right.',
  'Мимо, зато с чувством.': 'Wide, but heartfelt.',
  'клешня смыкается на рукаве': 'closes a claw on your sleeve',
  'хвост бьёт сверху, как и было написано': 'strikes from above, as the tablet said',
  'толкает панцирем под колени': 'rams your knees with its shell',
  'щиплет там, где тонко': 'pinches where you are thin',
  'рука опускается точно по расписанию': 'brings its arm down right on schedule',
  'оказывает первую помощь, очень сильно': 'gives first aid, very hard',
  'отрабатывает приём на вас': 'practices a hold on you',
  'поворот корпуса, всё по инструкции': 'turns its body by the manual',
  'древко под рёбра': 'puts the shaft under your ribs',
  'зубцы по плечу, вполсилы, но хватает': 'rakes your shoulder at half strength, which is enough',
  'бьёт раньше, чем вы решили закрыться': 'strikes before you think of guarding',
  'щёлкает клешнёй по воздуху': 'snaps at the air',
  'жалит пол': 'stings the floor',
  'промахивается и пятится': 'misses and backs away',
  'бьёт туда, где вы стояли': 'strikes where you stood',
  'обезвреживает стену': 'renders a wall harmless',
  'заедает на полпути': 'jams halfway',
  'колет вашу тень': 'stabs your shadow',
  'проводит острогу мимо вашего уха': 'sends the spear past your ear',
  'оступается на собственном ковре': 'stumbles on his own rug',
  'Вы отравлены!': 'You are poisoned!',
  'Дальше нажимная плита, и обойти её негде. Щёлкните по ней, чтобы обезвредить.':
    'A pressure plate lies ahead, and there is no way around it. Click it to disarm it.',
  'Шаги позади стихли. Вы обернулись. Шаги продолжились, звякнул чайник.':
    'The steps behind you have stopped. You turned round. The steps went on, and a kettle clinked.',
  'Выход. Но без лампы в Гавани спросят, зачем вы ходили. Склад остался на востоке, за решёткой.':
    'The way out. But without the lamp the Haven will ask what you went for. The store is back in the east, behind the grating.',
  'Найти жетон допуска и открыть гермодверь.': 'Find an admission token and open the pressure door.',
  'Договориться с привратником. Или не договориться.': 'Come to terms with the gatekeeper. Or do not.',
  'Взорвать последнюю дверь и не взорваться самому.': 'Blow up the last door and not yourself.',
  'Найти на складе лампу для маяка.': 'Find a lamp for the lighthouse in the store.',
  'Выйти на свет, на западе.': 'Walk out into the light, in the west.',
  'Плита заклинена. Можно наступать.': 'The plate is jammed. You can step on it.',
  'Нажимная плита. Подойти и обезвредить.': 'A pressure plate. Walk up and disarm it.',
  открыта: 'open',
  закрыта: 'closed',
  ', обыскано': ', searched',
  'Подойдите, чтобы прочитать.': 'Walk up to read it.',
  '{0}. Больше не мучается и не мучает.': '{0}. Out of its misery, and no longer out for yours.',
  '{0}. Враждебности не проявляет.': '{0}. Shows no hostility.',
  'ни царапины': 'unhurt',
  'есть царапины': 'grazed',
  'вид потрёпанный': 'battered',
  'еле держится': 'barely standing',
  ', есть увечья': ', crippled',
  '{0}: {1} ({2}/{3} ОЗ){4}.': '{0}: {1} ({2}/{3} HP){4}.',
  'Плита заклинена дротиком, который она же и собиралась пустить.':
    'The plate is jammed with the very dart that it was going to shoot.',
  'Рука соскользнула!': 'Your hand slipped!',
  'Механизм не поддаётся. Можно попробовать ещё раз.': 'The mechanism will not budge. You can try again.',
  'Жетон провалился в щель. Дверь подумала и ушла в стену.':
    'The token dropped into the slot. The door thought it over and slid into the wall.',
  'Щель для жетона. Жетона у вас нет. Жетоны, судя по схеме, у дежурного, на востоке.':
    'A slot for a token. You have none. According to the plan the duty officer keeps them, in the east.',
  'Решётка. Замка нет, есть провод к аппарату рядом.': 'A grating. No lock, but a wire to the machine beside it.',
  'Взрывозащитная дверь. Ручка есть, но нарисованная. Нужен заряд.':
    'A blast door. It has a handle, but a painted one. It takes a charge.',
  'Воссли: «Иду, иду. Чайник только заверну».': 'Vossley: "Coming, coming. Just wrapping up the kettle."',
  'Воссли: «Пятнадцать секунд и пять шагов. Остальное вы и сами умеете».':
    'Vossley: "Fifteen seconds and five paces. The rest you can do yourself."',
  '{0} смотрит сквозь вас и чего-то ждёт.': '{0} looks through you and waits for something.',
  'Получено: Подрывной заряд (1 шт.).': 'Received: Blasting Charge (1).',
  'Воссли молча поднимает острогу. Чай остывает.': 'Vossley raises his spear without a word. The tea grows cold.',
  'Взрыв! Дверь защищала от взрывов снаружи. Внутренний её удивил.':
    'An explosion! The door was proof against blasts from outside. One from inside took it by surprise.',
  'Вас задело: {0} урона. На плакате было написано: пять шагов.':
    'It caught you: {0} damage. The poster did say five paces.',
  'Заряд под дверью. Часы пошли.': 'The charge lies under the door. The clock is running.',
  'Аттестатор: «ПРИЁМ ОКОНЧЕН. СЛЕДУЮЩАЯ ГРУППА ЧЕРЕЗ 91 ГОД».':
    'Examiner: "ADMISSION CLOSED. THE NEXT GROUP IS DUE IN 91 YEARS."',
  'Решётка поднялась. Комиссия вытянулась по стойке.': 'The grating has risen. The board stands to attention.',
  'Решётка поднялась. Комиссия выезжает.': 'The grating has risen. The board is rolling out.',

  // What there is to look at
  Колонна: 'Pillar',
  'Резьба внизу старая и аккуратная, наверху новая и с ошибками.':
    'The carving is old and neat at the foot, new and misspelled at the top.',
  'Статуя дежурного': 'Statue of the Duty Officer',
  'Святой Дежурный по Объекту. Лица нет: высекли вместе с противогазом, чтобы не гадать. У ног ракушки, огарки и одна галоша.':
    'The Holy Duty Officer of the Facility. He has no face: they carved him with his gas mask on to save guessing. At his feet lie shells, candle ends and one galosh.',
  Жаровня: 'Brazier',
  'Угли кто-то подкладывает. Либо здесь живут, либо угли очень хорошие.':
    'Somebody feeds the coals. Either people live here or the coals are very good.',
  Кувшины: 'Jars',
  'Внутри морская соль. Её приносят в дар морю, чтобы ему было куда вернуться.':
    'Full of sea salt. It is offered to the sea, to give it something to come back to.',
  'Медный, на каменной ноге.': 'Copper, on a stone foot.',
  Парта: 'Desk',
  'На крышке вырезано: «Крюков + противогаз». Ниже, другим почерком: «не сошлись».':
    'Carved into the lid: "Kryukov + gas mask". Below, in another hand: "did not work out".',
  Стол: 'Table',
  'Две чашки. Одной пользуются, вторую каждый день моют.': 'Two cups. One is used, the other is washed every day.',
  Кафедра: 'Lectern',
  'Конспект лекции: «Если вы это читаете, начинайте без меня».':
    'Notes for a lecture: "If you are reading this, begin without me."',
  Опора: 'Post',
  'На бетоне отметки роста: «Манекен № 1», «Манекен № 2». Манекен № 1 за год не вырос.':
    'Heights are marked on the concrete: "Dummy No. 1", "Dummy No. 2". Dummy No. 1 has not grown in a year.',
  Скамья: 'Bench',
  'Скамья для опоздавших. Отполирована до блеска.': 'The bench for latecomers. It shines with wear.',
  Баллоны: 'Gas Cylinders',
  '«Хлорпикрин учебный. Плакать разрешается». Манометр на нуле, выплакали всё.':
    '"Tear gas for training. Crying is permitted." The gauge stands at zero: it has all been cried out.',
  Бочки: 'Barrels',
  'Масло, солярка и квас. Квас помечен черепом: видимо, пробовали.':
    'Oil, diesel and kvass. The kvass is marked with a skull: somebody must have tried it.',
  Буржуйка: 'Iron Stove',
  'Тёплая. Чайник только что снят. Вас ждали или просто совпало.':
    'Warm. The kettle has just been taken off. You were expected, or it simply turned out that way.',
  Койка: 'Bunk',
  'Заправлена по-морскому. Под подушкой открытка с видом на порт, море на ней синее.':
    'Made the way sailors do it. Under the pillow is a postcard of a port, and the sea on it is blue.',
  Алоэ: 'Aloe',
  'Растёт под землёй, без солнца и на одном упрямстве. Подписано: «Глафира».':
    'Grows underground, without sun and on nothing but stubbornness. Its label says "Glafira".',
  Кладка: 'Eggs',
  'Тёплые, светятся и, кажется, слушают.': 'Warm, glowing and, it seems, listening.',
  Обвал: 'Rockfall',
  'Здесь гора решила войти в учебный корпус без пропуска.':
    'Here the mountain decided to enter the training block without a pass.',
  Стеллаж: 'Shelves',
  'Фильтры, сапоги левые, сапоги левые, сапоги левые. Ведомость объясняет: правые на другом складе.':
    'Filters, left boots, left boots, left boots. The inventory explains: the right ones are in another store.',
  Доска: 'Blackboard',
  '«Тема 6. Выход из укрытия. Докладчик: Крюков». Докладчик, судя по пыли, не вышел.':
    '"Subject 6. Leaving the shelter. Speaker: Kryukov." Judging by the dust, the speaker has not left it.',
  Фотография: 'Photograph',
  'Пристань, люди, один машет. На обороте: «Первому ходоку от Сухой Гавани. Лампу не разбей». Дате двадцать один год.':
    'A jetty, people, one of them waving. On the back: "To the first to go, from Dry Haven. Do not break the lamp." The date is twenty-one years old.',
  Репродуктор: 'Loudspeaker',
  'Шуршит. Если прислушаться, это запись того, как все молчат и ждут.':
    'It rustles. If you listen closely, it is a recording of everybody keeping silent and waiting.',
  Фонарь: 'Lantern',
  'Коптит, но светит. Маяку бы такое упорство.': 'It smokes, but it shines. If only the lighthouse were as stubborn.',
  'Лампа дневного света': 'Daylight Tube',
  'Дня за ней нет, а свет есть. Гудит ноту «ля», немного обиженно.':
    'There is no day behind it, but there is light. It hums an A, slightly hurt.',
  'Аварийный огонь': 'Emergency Light',
  'Горит, если всё плохо. Горит с тех пор, как повесили.':
    'It is on when things are bad. It has been on since they hung it.',
  Пролом: 'Breach',
  'Небо. Без потолка, без номера и без инструкции. На песке стоит башня и ждёт.':
    'Sky. No ceiling, no number and no instructions. On the sand stands a tower, waiting.',
  'Отпечатки ладоней': 'Handprints',
  'Все, кто вошёл. Охрой, ладонь к ладони. На выходе такой стены нет.':
    'Everybody who came in. In ochre, palm beside palm. There is no such wall at the way out.',
  'Скрижаль первая': 'The First Tablet',
  '«УСЛЫШАЛ СИРЕНУ: СНАЧАЛА ЗАКРОЙ ФОРТОЧКУ, ПОТОМ БОЙСЯ».':
    '"WHEN YOU HEAR THE SIREN, FIRST CLOSE THE WINDOW, THEN BE AFRAID."',
  'Скрижаль вторая': 'The Second Tablet',
  '«ПРОТИВОГАЗ НАДЕВАЮТ НА ЛИЦО. ТОВ. КРЮКОВ, ЭТО ПРО ВАС».':
    '"A GAS MASK IS WORN ON THE FACE. COMRADE KRYUKOV, THIS MEANS YOU."',
  'Скрижаль третья': 'The Third Tablet',
  '«ДЕЖУРНЫЙ ВСЕГДА ПРАВ. ЕСЛИ ДЕЖУРНЫЙ НЕПРАВ, ДЕЖУРИТ ДРУГОЙ».':
    '"THE OFFICER ON DUTY IS ALWAYS RIGHT. IF HE IS WRONG, SOMEBODY ELSE IS ON DUTY."',
  'Скрижаль четвёртая': 'The Fourth Tablet',
  '«ПЕРВЫМ ИЗ УКРЫТИЯ ВЫХОДИТ САМЫЙ ЛЮБОПЫТНЫЙ. ОСТАЛЬНЫЕ СЛУШАЮТ».':
    '"THE MOST CURIOUS LEAVES THE SHELTER FIRST. THE OTHERS LISTEN."',
  'Скрижаль пятая': 'The Fifth Tablet',
  '«СКОРПИОН ЖАЛИТ СВЕРХУ. БЕЙ СНИЗУ. ЛУЧШЕ НЕ БЕЙ. ЛУЧШЕ НЕ ХОДИ».':
    '"A SCORPION STINGS FROM ABOVE. STRIKE FROM BELOW. BETTER NOT STRIKE. BETTER NOT GO."',
  'Скрижаль шестая': 'The Sixth Tablet',
  '«ПОЛОЖИЛ ЗАРЯД — УЙДИ НА ПЯТЬ ШАГОВ. НЕ ПОЛОЖИЛ — ТЕМ БОЛЕЕ УЙДИ».':
    '"IF YOU HAVE LAID A CHARGE, GO FIVE PACES AWAY. IF YOU HAVE NOT, GO ALL THE SOONER."',
  'Доска почёта': 'Roll of Honor',
  '«ЛУЧШИЙ СЛУШАТЕЛЬ КУРСА: КРЮКОВ». Фотография в противогазе. Надет правильно. Все плакали.':
    '"BEST LISTENER OF THE COURSE: KRYUKOV." The photograph shows him in a gas mask. It is on correctly. Everybody cried.',

  // The examination
  'Вы услышали сирену. Ваше первое действие?': 'You hear the siren. What do you do first?',
  'Закрою форточку.': 'Close the window.',
  'Начну бояться.': 'Begin to be afraid.',
  'Найду сирену и выключу.': 'Find the siren and switch it off.',
  'Куда надевают противогаз?': 'Where is a gas mask worn?',
  'На лицо.': 'On the face.',
  'На товарища Крюкова.': 'On Comrade Kryukov.',
  'На голову соседа, предварительно уведомив.': "On a neighbor's head, after due notice.",
  'Дежурный неправ. Что это значит?': 'The officer on duty is wrong. What does that mean?',
  'Что дежурит другой.': 'That somebody else is on duty.',
  'Что пора писать жалобу.': 'That it is time for a complaint.',
  'Что дежурный устал.': 'That the officer is tired.',
  'Кто выходит из укрытия первым?': 'Who leaves the shelter first?',
  'Самый любопытный.': 'The most curious.',
  'Дежурный, у него ключ.': 'The officer on duty, he has the key.',
  'Никто. Внутри теплее.': 'Nobody. It is warmer inside.',
  'Откуда жалит скорпион?': 'From where does a scorpion sting?',
  'Сверху.': 'From above.',
  'Снизу.': 'From below.',
  'Исподтишка.': 'On the sly.',
  'Заряд положен. На сколько шагов вы отходите?': 'The charge is laid. How many paces do you go away?',
  'На пять.': 'Five.',
  'На два, чтобы было видно.': 'Two, to get a good view.',
  'Стою рядом и слежу.': 'I stand by and keep an eye on it.',
  'АТТЕСТАТОР ПРИВЕТСТВУЕТ ВЫПУСКНИКА. ГРУППА: 1 ЧЕЛ. ОПОЗДАНИЕ: 91 ГОД 4 МЕС. ВОПРОСОВ: ТРИ. ДОСТАТОЧНО ДВУХ ВЕРНЫХ ОТВЕТОВ. ПОДСКАЗКИ ВИСЕЛИ НА СТЕНАХ.':
    'THE EXAMINER WELCOMES THE GRADUATE. GROUP: 1 PERSON. LATE BY: 91 YEARS 4 MONTHS. QUESTIONS: THREE. TWO RIGHT ANSWERS ARE ENOUGH. THE HINTS HUNG ON THE WALLS.',
  'Начинайте.': 'Begin.',
  'Мне нужно повторить.': 'I need to revise.',
  'АТТЕСТОВАН. СКЛАД ОТКРЫТ. КОМИССИЯ АПЛОДИРУЕТ ОДНОЙ РУКОЙ: ВТОРАЯ НЕ ПРЕДУСМОТРЕНА.':
    'PASSED. THE STORE IS OPEN. THE BOARD APPLAUDS WITH ONE HAND: A SECOND WAS NOT PROVIDED.',
  'Служу форточке.': 'I serve the window.',
  'НЕ АТТЕСТОВАН. НАЗНАЧЕНА ПЕРЕСДАЧА ПРАКТИЧЕСКОЙ ЧАСТИ. КОМИССИЯ, ПРИСТУПАЙТЕ.':
    'FAILED. THE PRACTICAL PART WILL BE REPEATED. MEMBERS OF THE BOARD, PROCEED.',
  'А можно устно?..': 'Could I do it orally?..',
  'ВОПРОС {0}. {1}': 'QUESTION {0}. {1}',
  'Аттестатор АТ-1': 'Examiner AT-1',

  // The gatekeeper
  'Воссли, привратник': 'Vossley, Gatekeeper',
  'Двадцать один год никто не доходил до этой комнаты. Я уж думал, лампа больше не перегорает. Чаю?':
    'For twenty-one years nobody has got as far as this room. I had begun to think the lamp no longer burns out. Tea?',
  'Кто вы?': 'Who are you?',
  'Мне нужно за эту дверь.': 'I need to get through that door.',
  'На фотографии у вас на стене вы. Машете.': 'That is you in the photograph on your wall. Waving.',
  'Штормовка у вас гаванская.': 'Your jacket comes from the Haven.',
  'С дороги, старик.': 'Out of my way, old man.',
  'Привратник. Должность выборная: выбирал я, кандидат был один. Слежу, чтобы за дверь никто не ходил. Пока справляюсь.':
    'The gatekeeper. An elected post: I did the electing, and there was one candidate. I see to it that nobody goes through the door. So far, so good.',
  'А что за дверью?': 'What is behind the door?',
  'Гавань без света. Мне нужна лампа.': 'The Haven is dark. I need the lamp.',
  'Тогда решим по обычаю.': 'Then we settle it by custom.',
  'Всем нужно. Дверь взрывозащитная: открывается только взрывом. Остроумные были люди. Заряд один, и он у меня.':
    'So does everybody. It is a blast door: only a blast will open it. They had a sense of humor. There is one charge, and I have it.',
  'Отдайте заряд.': 'Give me the charge.',
  'Заберу силой.': 'I will take it by force.',
  'Последнее испытание. Я его не прошёл, вот и слежу, чтобы остальные не прошли тоже. Так никому не обидно.':
    'The last ordeal. I never passed it, so I make sure that nobody else does. That way no one feels hurt.',
  'Не прошли? Так вы тот, первый. Которого послали до меня.':
    'Never passed it? Then you are the first one. The one they sent before me.',
  'Без света. Опять. Знаете, сколько стоит лампа? Одного человека. Они каждый раз выбирают, кого не жалко.':
    'Dark. Again. Do you know what a lamp costs? One person. Each time they choose somebody who will not be missed.',
  'И вас тоже так выбрали?': 'Is that how they chose you?',
  'Меня устраивает. Заряд, пожалуйста.': 'That suits me. The charge, please.',
  'Разговор окончен.': 'This talk is over.',
  'Нет. Хватит с меня провожать взглядом. Или объясните мне, зачем туда идти, или берите острогу поудобнее.':
    'No. I have watched enough people go. Either tell me why one should, or get a better grip on that spear.',
  'Там люди на песке. Они каждую ночь смотрят на тёмную башню.':
    'There are people out on the sand. Every night they look at a dark tower.',
  'Острога у меня удобная.': 'My grip is fine.',
  'Я подумаю.': 'I will think about it.',
  'Глафирина работа. Карман не с той стороны, потому что мерила на себе. ...Стало быть, она ещё шьёт?':
    "Glafira's work. The pocket is on the wrong side because she fitted it on herself. ...So she still sews?",
  'Шьёт. Так вы тот, кого послали двадцать один год назад.':
    'She does. Then you are the one they sent twenty-one years ago.',
  'Зубы не заговаривайте. Где заряд?': 'Do not change the subject. Where is the charge?',
  'Я. Дошёл сюда, положил заряд, завёл часы. И остановил на четвёртой секунде. Там снаружи один ветер, а тут чайник. Решил: постою минуту. Вот, стою.':
    'I am. Got here, laid the charge, wound the clock. And stopped it at the fourth second. Out there is nothing but wind, and here was a kettle. I thought: I will stand here a minute. Here I stand.',
  'В Гавани вашим именем назвали баржу.': 'The Haven has named a barge after you.',
  'Пойдёмте вместе. Дверь одна, а нас двое.': 'Let us go together. There is one door and two of us.',
  'Проще говоря, вы струсили.': 'In short, you lost your nerve.',
  'Какую?.. Самую большую? И что на ней? ...Школа. Надо же. И чему там про меня учат?':
    'Which one?.. The biggest? And what is on it? ...A school. Fancy that. And what do they teach about me?',
  'Что вы дошли.': 'That you made it.',
  'Что лампы надо беречь.': 'To be careful with lamps.',
  'Дошёл, значит. Ну... до двери-то дошёл. Держите заряд. Заводите на пятнадцать секунд, не меньше, и не стойте рядом, как я стоял. Я отсюда послушаю.':
    'Made it, did I. Well... as far as the door I did. Take the charge. Set it to fifteen seconds, no less, and do not stand beside it as I did. I will listen from here.',
  'Пойдёмте вместе. Дети не поверят, что это вы.': 'Come with me. The children will not believe it is you.',
  'Спасибо. Чай допью на обратном пути.': 'Thank you. I will finish my tea on the way back.',
  'Ха! Это они правильно учат. Берите заряд. И вот ещё: отойдите от двери на пять шагов. На плакате написано, а плакаты тут не врут.':
    'Ha! They teach that right. Take the charge. And one more thing: go five paces from the door. The poster says so, and posters do not lie here.',
  'Вместе... А чайник? ...Ладно. Чайник возьму. Взрывайте. Я пойду следом, шагах в десяти. Если остановлюсь, вы уж обернитесь.':
    'Together... And the kettle? ...All right. I will take the kettle. Blow it up. I will follow some ten paces behind. If I stop, do turn round.',
  'Обернусь.': 'I will.',
  'Проще говоря, да. Двадцать один год хожу вокруг этого слова, а вы сразу. ...Поднимайте острогу. Хоть одно испытание проведу как положено.':
    'In short, yes. Twenty-one years I have walked around that word, and you walk right up to it. ...Raise your spear. Let me hold one ordeal properly.',
  'Как положено, так положено.': 'Properly it is.',
  'Не надо. Это слово и ко мне подходит, а я всё равно иду.':
    'No need. The word fits me as well, and I am going all the same.',
  'По обычаю так по обычаю. До первой крови или до последней чашки, как пойдёт. Защищайтесь.':
    'By custom, then. To the first blood or the last cup, as it may turn out. On guard.',
  'К бою!': 'En garde!',
  'Погодите. Начнём сначала.': 'Wait. Let us start again.',
  'Думайте. Чайник закипает каждый час, дверь не убежит.':
    'Do. The kettle boils every hour, and the door will not run away.',
  'Отойти.': 'Walk away.',
  'Стоп! Стоп... Всё. Сдаюсь. Острогу держите правильно, локоть ниже, а так правильно. Испытание... кхе... пройдено.':
    'Stop! Stop... Enough. I yield. You hold the spear right, the elbow lower, but right. The ordeal... hem... is passed.',
  'Заряд. И живите.': 'The charge. And live.',
  'Так вы из Гавани. Пойдёмте домой.': 'You are from the Haven. Come home with me.',
  'Испытание ещё не кончилось.': 'The ordeal is not over yet.',
  'Держите. Пятнадцать секунд и пять шагов, запомните оба числа. А я посижу. Давно меня никто так не будил.':
    'Here. Fifteen seconds and five paces, remember both numbers. I will sit for a while. It is long since anybody woke me up like that.',
  'Взять заряд.': 'Take the charge.',
  'Домой... После того, как меня отлупили на собственном ковре? ...А знаете, да. Самое время. Взрывайте, я только чайник заверну.':
    'Home... After being thrashed on my own rug? ...Do you know, yes. High time. Blow it up, I will just wrap the kettle.',
};
