import type { Text } from '../rules/records.ts';

/**
 * What Cortexa, the dig's catalogue machine, has to say. She has seen one film trailer in her life,
 * and has spoken like it ever since. Somewhere in each cry there is something worth knowing.
 */
export const cortexa: Readonly<Record<string, Text>> = {
  // A courtyard with one statue
  hello: [
    'ОДНА НОЧЬ! ОДИН СТОРОЖ! И Я! Кортекса, каталожная машина на поясе героя! Джек, говори что-нибудь!',
    'ONE NIGHT! ONE WATCHMAN! AND ME! Cortexa, the catalogue machine on a hero’s belt! Jack, say something!',
  ],
  invitation: [
    'ТРИ ТЫСЯЧИ ЛЕТ НАЗАД на этих воротах вырубили два слова: ПРИХОДИТЕ ВСЕ! ОНИ ИДУТ, ДЖЕК!',
    'THREE THOUSAND YEARS AGO somebody carved two words into this gate: COME, EVERYBODY! THEY’RE COMING, JACK!',
  ],
  one: [
    'ОН ПРОБЕЖАЛ ТЫСЯЧУ МИЛЬ РАДИ ЭТОЙ ВСТРЕЧИ! Она длилась секунду!',
    'HE RAN A THOUSAND MILES FOR THIS MEETING! It lasted a second!',
  ],
  behind: [
    'КОГДА ГЕРОЙ СМОТРИТ ВПЕРЁД… СМЕРТЬ БЕЖИТ СЗАДИ! Джек, сзади тоже!',
    'WHILE THE HERO LOOKS AHEAD… DEATH RUNS UP BEHIND! Jack, behind you, too!',
  ],
  second: [
    'У НЕГО БЫЛ ОДИН РЕВОЛЬВЕР! ТЕПЕРЬ ВСЁ ИЗМЕНИТСЯ! Второй лежит перед воротами, Джек!',
    'HE HAD ONE REVOLVER! THAT’S ABOUT TO CHANGE! The second lies before the gate, Jack!',
  ],
  quiet: ['ЭТА СТАТУЯ ВИДЕЛА ФАРАОНОВ! Но ТАКОГО она не видела!', 'THIS STATUE HAS SEEN PHARAOHS! But never THIS!'],
  ended: [
    'САМАЯ ВЕЛИКАЯ БИТВА ВСЕХ ВРЕМЁН! Осталось ещё девять, каждая самая великая!',
    'THE GREATEST BATTLE OF ALL TIME! Nine more to go, each of them the greatest!',
  ],
  forgot: [
    'КОНЕЦ! ФАНФАРЫ! ТИТР… СТОП! ДЖЕК! ТВОЙ КОФЕ ОСТАЛСЯ У ПАЛАТКИ! ОН! ОСТЫВАЕТ! Бегом назад!',
    'THE END! FANFARES! CRED… STOP! JACK! YOUR COFFEE IS STILL BY THE TENT! IT! IS! GETTING COLD! Run back!',
  ],
  cup: [
    'ГОРЯЧИЙ! КАК! ФИНАЛ! Пей, Джек! Они бегут ОТОВСЮДУ! Пусть пожалеют!',
    'HOT! AS! THE FINALE! Drink, Jack! They’re coming from EVERYWHERE! Make them sorry!',
  ],
  cup2: [
    'ЧАШКА ПУСТА! ПУСТЫНЯ ТОЖЕ! Дальние ворота открыты! Теперь точно КОНЕЦ! ПЕРВОЙ СЕРИИ!',
    'THE CUP IS EMPTY! SO IS THE DESERT! The far gate is open! Now it really is THE END! OF PART ONE!',
  ],

  // The avenue
  avenue1: [
    'СОТНЯ КАМЕННЫХ ЛИЦ! ВСЕ СМОТРЯТ НА ОДНОГО! Джек, подтяни живот!',
    'A HUNDRED FACES OF STONE! ALL ON ONE MAN! Jack, pull in your stomach!',
  ],
  avenue2: [
    'ОН НЕСЁТ КУВШИН! КУВШИН ШИПИТ! Стреляй издали, Джек, когда вокруг него побольше друзей!',
    'HE CARRIES A JAR! THE JAR IS FIZZING! Shoot from afar, Jack, when he has plenty of friends around!',
  ],
  avenue3: [
    'КЕРАМИКА! КОТОРАЯ! УБИВАЕТ! Скоро во всех музеях!',
    'POTTERY! THAT! KILLS! Coming soon to a museum near you!',
  ],
  avenue4: [
    'ДРОБОВИК, КОТОРЫЙ ЖДАЛ СВОЕГО ГЕРОЯ! Восемь дробин за раз! Подойди ближе!',
    'A SHOTGUN THAT WAITED FOR ITS HERO! Eight pellets a shot! Get close!',
  ],
  avenue5: [
    'АЛЛЕЯ ПОМНИТ ВСЕХ, КТО ПО НЕЙ ПРОШЁЛ! Сегодня прошёл ОДИН!',
    'THE AVENUE REMEMBERS ALL WHO EVER WALKED IT TO THE END! Tonight that’s ONE man!',
  ],
  avenue6: [
    'ПОЗАДИ… ПЫЛЬ ДО НЕБЕС! СТО ГОНЦОВ! ОДНА АЛЛЕЯ! ОДИН ФИНИШ! Джек, обернись! Финиш это ТЫ!',
    'BEHIND YOU… DUST TO THE SKIES! A HUNDRED RUNNERS! ONE FINISHING LINE! Turn round, Jack! The line is YOU!',
  ],
  relay: [
    'ЭСТАФЕТА! ЛЕГЕНДАРНАЯ! ПАЛОЧКА! ШИПИТ! Один выстрел, Джек, и они придут к финишу ВСЕ СРАЗУ!',
    'THE RELAY! THE LEGENDARY! BATON! FIZZES! One shot, Jack, and they will all finish AT ONCE!',
  ],
  podium: [
    'ПЕРВОЕ МЕСТО: ДЖЕК! ВТОРОЕ: ЕГО ЛЕВЫЙ РЕВОЛЬВЕР! ТРЕТЬЕ: ПРАВЫЙ! Он требует повтора!',
    'FIRST PLACE: JACK! SECOND: HIS LEFT REVOLVER! THIRD: THE RIGHT ONE! It demands a replay!',
  ],

  // The canyon
  canyon1: [
    'КАНЬОН, ИЗ КОТОРОГО НЕ ВОЗВРАЩАЛОСЬ ДАЖЕ ЭХО! Эхо!.. ВЕРНУЛОСЬ! ЧУДО!',
    'A CANYON FROM WHICH NOT EVEN AN ECHO RETURNED! Echo! … IT DID! A MIRACLE!',
  ],
  canyon2: [
    'ОНИ БРОСАЮТ КАМНИ! ОН БРОСАЕТ ВЫЗОВ! Правая кнопка, Джек: лопатой отбивай прямо в лоб!',
    'THEY THROW STONES! HE THROWS THEM BACK! Right button, Jack: bat them home with the shovel!',
  ],
  canyon3: [
    'ОН ПРЫГАЕТ! ПРЯМО! НА! ТЕБЯ! Шаг в сторону, и он твой!',
    'HE LEAPS! RIGHT! AT! YOU! One step aside, and he’s yours!',
  ],
  canyon4: ['ЗДЕСЬ ТЕКЛА РЕКА! Увидела, кто идёт, И УШЛА!', 'A RIVER RAN HERE! It saw who was coming, AND LEFT!'],
  canyon5: ['СТЕНЫ БЫЛИ КРАСНЫМИ И ДО НЕГО! Но НЕ НАСТОЛЬКО!', 'THE WALLS WERE RED BEFORE HE CAME! But NOT THIS RED!'],
  canyon6: [
    'В ЭТОЙ СКАЛЕ ЕСТЬ ДВЕРЬ! ЗА ДВЕРЬЮ… ВЕЛИЧАЙШЕЕ ЭХО НА СВЕТЕ! Только! Не! Кричи! Там! Джек!',
    'THERE IS A DOOR IN THIS ROCK! BEHIND IT… THE GREATEST ECHO ON EARTH! Do! Not! Shout! In there! Jack!',
  ],
  canyon7: [
    '— ОДИН! — крикнул Джек. «ДВА!» — ответило эхо. «ЧЕТЫРЕ! ВОСЕМЬ!» ДЖЕК! ОНО ИХ УДВАИВАЕТ!',
    '“ONE!” cried Jack. “TWO!” said the echo. “FOUR! EIGHT!” JACK! IT DOUBLES THEM!',
  ],
  canyon8: [
    '…один… ЭТО БЫЛО ЭХО! ОНО ОТСТАЛО! Ворота открыты, Джек! Выходи НА ЦЫПОЧКАХ!',
    '…one… THAT WAS THE ECHO! IT WAS LATE! The gate is open, Jack! Leave ON TIPTOE!',
  ],

  // The columns
  columns1: [
    'СТО КОЛОНН! И ОДНА ЛИШНЯЯ! Она! Скрывает! ТАЙНУ!',
    'A HUNDRED COLUMNS! AND ONE TOO MANY! It! Hides! A SECRET!',
  ],
  columns2: [
    'ТОННА ЯРОСТИ! ДВА РОГА! НОЛЬ МЫСЛЕЙ! Встань перед колонной, Джек, и отойди в последний миг!',
    'A TON OF RAGE! TWO HORNS! NO THOUGHTS! Stand before a column, Jack, and step aside at the last moment!',
  ],
  columns3: [
    'ДВА СТВОЛА! ОДНО ИМЯ! «ТЁЩА»! Вблизи она убедительнее всех!',
    'TWO BARRELS! ONE NAME! THE MOTHER-IN-LAW! Nobody argues with her up close!',
  ],
  columns4: [
    'ЕГО ШКУРУ НЕ БЕРЁТ НИЧТО! Пусть врежется в колонну, Джек! Пока он видит звёзды, СТРЕЛЯЙ!',
    'NOTHING PIERCES HIS HIDE! Let him hit a column, Jack! While he sees stars, SHOOT!',
  ],
  columns5: [
    'СТАРШИЙ БАРАН ПАЛ! ЗАЛ ВСТАЁТ! Тысяча колонн аплодирует! Ну, сто!',
    'THE BELLWETHER HAS FALLEN! THE HOUSE IS ON ITS FEET! A thousand columns applaud! Well, a hundred!',
  ],
  columns6: [
    'СТАРШИЙ БАРАН ПАЛ! НО У НЕГО… БЫЛА… СЕМЬЯ! Прячься за колонны! ПЕРВОЙ БЕЖИТ БАБУШКА!',
    'THE BELLWETHER HAS FALLEN! BUT HE HAD… A FAMILY! Get behind the columns! GRANNY IS IN FRONT!',
  ],
  columns7: [
    'СЕМЕЙНАЯ САГА ОКОНЧЕНА! Рогов хватит НА ВСЕ КАМИНЫ МИРА!',
    'THE FAMILY SAGA IS OVER! There are horns for EVERY MANTELPIECE ON EARTH!',
  ],

  // The oasis
  oasis1: [
    'НОЧЬ! ЗВЁЗДЫ! ВОДА! Наконец-то РОМАНТИЧЕСКАЯ СЦЕНА! Стоп. Что это жужжит?',
    'NIGHT! STARS! WATER! A LOVE SCENE AT LAST! Stop. What’s that buzzing?',
  ],
  oasis2: [
    'У НИХ ШЕСТЬ ЛАП И НИ КАПЛИ ЖАЛОСТИ! Скарабеи, Джек! Бери то, что стреляет чаще!',
    'SIX LEGS AND NO MERCY! Scarabs, Jack! Take whatever fires fastest!',
  ],
  oasis3: [
    'НА ДНЕ ЭТОГО ПРУДА… ЧТО-ТО СИЯЕТ! Ныряй, герой! Тут по колено!',
    'AT THE BOTTOM OF THIS POND… SOMETHING GLEAMS! Dive, hero! It’s knee-deep!',
  ],
  oasis4: ['ОНИ ПРИШЛИ НА ВОДОПОЙ! Напились ВСЕ!', 'THEY CAME TO THE WATERING HOLE! They got THEIR FILL!'],
  oasis5: [
    'ГРАНАТОМЁТ «НА, ЛОВИ!»: ВЕЛИЧАЙШЕЕ ИЗОБРЕТЕНИЕ ПОСЛЕ ДЖЕКА! Бросай через стену, прямо в толпу!',
    'THE “CATCH THIS” LAUNCHER: THE GREATEST INVENTION SINCE JACK! Lob it over a wall, into the crowd!',
  ],
  oasis6: [
    'ПОСЛЕДНЯЯ КРЕПОСТЬ! ТОЛСТЫЕ СТЕНЫ! И ЧЕТВЕРО ВОРОТ! Кто строит крепость С ЧЕТЫРЬМЯ ВОРОТАМИ?!',
    'THE LAST FORTRESS! THICK WALLS! AND FOUR GATES! Who builds a fortress WITH FOUR GATES?!',
  ],
  oasis7: [
    'ВОСТОЧНЫЕ ВОРОТА НЕ ВЫДЕРЖАЛИ! ДЖЕК ВЫДЕРЖИТ! ОН ВЕСЬ ИЗ ЧЕЛЮСТИ!',
    'THE EAST GATE COULDN’T HOLD! JACK WILL! HE’S ALL JAW!',
  ],
  oasis8: [
    'ОСАДА СНЯТА! ОДНИМ ДУБЛЕМ! Иди на север, Джек, пока не попросили ещё!',
    'THE SIEGE IS A WRAP! IN ONE TAKE! Go north, Jack, before they ask for another!',
  ],

  // The quarry
  quarry1: [
    'ОТСЮДА ВЗЯЛИ ДВА МИЛЛИОНА ГЛЫБ! ОСТАВИЛИ ОДНУ! Её зовут ДЖЕК!',
    'TWO MILLION BLOCKS WERE CUT HERE! ONE WAS LEFT! They call him JACK!',
  ],
  quarry2: [
    'ЕГО УГЛИ ЛЕТЯТ ЗА ТОБОЙ! И ЗА УГОЛ! И ДОМОЙ! Сбей их, Джек, или отбей лопатой!',
    'HIS COALS FOLLOW YOU! ROUND CORNERS! HOME! Shoot them down, Jack, or bat them back!',
  ],
  quarry3: [
    'ЧЕМ ВЫШЕ ГЕРОЙ, ТЕМ ЛУЧШЕ ЕГО ВИДНО! С террасы видно всех! И тебя!',
    'THE HIGHER THE HERO, THE BETTER THE SHOT! From up there you see them all! They see you, too!',
  ],
  quarry4: [
    'ОН ПЕРЕВЕРНУЛ ЗДЕСЬ КАЖДЫЙ КАМЕНЬ! ГОЛОВОЙ ВРАГА!',
    'HE LEFT NO STONE UNTURNED! HE TURNED THEM WITH HIS ENEMIES’ HEADS!',
  ],
  quarry5: [
    'РАКЕТНИЦА «КОНЕЦ ФИЛЬМА»! После неё продолжений НЕ БЫВАЕТ! Только держись подальше!',
    'THE “ROLL CREDITS” ROCKET LAUNCHER! There are NO SEQUELS! Just don’t stand too near!',
  ],
  quarry6: [
    'ЭТУ ПИРАМИДУ НЕ ДОСТРОИЛИ! НЕ ХВАТИЛО! ОДНОГО! КАМНЯ! На самом верху! Лезь, Джек, ты подойдёшь!',
    'THIS PYRAMID WAS NEVER FINISHED! ONE! STONE! IS MISSING! Right at the top! Climb, Jack, you will fit!',
  ],
  quarry7: [
    'ЦАРЬ! ГОРЫ! Теперь сюда хотят ВСЕ! Бей вниз, по лестницам, там им ТЕСНЕЕ!',
    'KING! OF! THE HILL! Now EVERYBODY wants to come up! Fire down the stairs: it’s CROWDED there!',
  ],
  quarry8: [
    'ГОРА ОДНА! ЦАРЬ ОДИН! ЖЕЛАЮЩИХ БОЛЬШЕ НЕТ! Спускайся на север, твоё величество!',
    'ONE HILL! ONE KING! NO MORE APPLICANTS! Go down on the north side, your majesty!',
  ],

  // The foot of the pyramid
  foot1: [
    'ТЫСЯЧА ИМЁН В СПИСКЕ! ЕГО ИМЕНИ НЕТ! ОН. ВСЁ РАВНО. ВОЙДЁТ!',
    'A THOUSAND NAMES ON THE LIST! HIS IS NOT AMONG THEM! HE! IS! GOING! IN!',
  ],
  foot2: [
    'ОН ТРУБИТ! И ОНИ ИДУТ! ОН ТРУБИТ! И ОНИ ИДУТ! Первым глашатая, Джек! ПЕРВЫМ!',
    'HE BLOWS! AND THEY COME! HE BLOWS! AND THEY COME! The herald first, Jack! THE HERALD FIRST!',
  ],
  foot3: [
    'ОГНЕМЁТ! САМАЯ ГОРЯЧАЯ ПРЕМЬЕРА ЛЕТА! Жжёт даже тех, кто спрятался за щит!',
    'THE FLAMER! THE HOTTEST OPENING OF THE SUMMER! It burns even those behind a shield!',
  ],
  foot4: [
    'РАСПОРЯДИТЕЛЬ! ПОКА ЖИВЫ ЕГО ГЛАШАТАИ, ОН БЕССМЕРТЕН! Ты понял план, Джек? Джек?!',
    'THE STEWARD! WHILE HIS HERALDS LIVE, HE CAN’T DIE! You see the plan, Jack? Jack?!',
  ],
  foot5: ['ОН РЕШАЛ, КТО ВОЙДЁТ! Теперь решает ДЖЕК!', 'HE DECIDED WHO GOES IN! Now JACK decides!'],
  foot6: [
    'ВОРОТА ЗАПЕРТЫ! СТЕНЫ ВЫСОКИ! НИКТО НЕ ВОЙДЁ… ДЖЕК! НАВЕРХУ! ДОЖДЬ! ИЗ ГОСТЕЙ!',
    'THE GATES ARE SHUT! THE WALLS ARE HIGH! NOBODY CAN GET… JACK! LOOK UP! IT’S RAINING! GUESTS!',
  ],
  foot7: [
    'ДОЖДЬ ПРОШЁЛ! ПИРАМИДА ОТКРЫТА! Вытирай ноги, Джек! О НИХ!',
    'THE RAIN IS OVER! THE PYRAMID IS OPEN! Wipe your feet, Jack! ON THEM!',
  ],

  // The gates
  gates1: [
    'ЗА ЭТИМИ ВОРОТАМИ… СУДЬБА! А! Ещё ворота! ЗА ТЕМИ ВОРОТАМИ… СУДЬБА!',
    'BEHIND THIS GATE… DESTINY! Oh! Another gate! BEHIND THAT GATE… DESTINY!',
  ],
  gates2: [
    'ЧЕЛОВЕК! С! ДВЕРЬЮ! Пули её не берут! Дождись, пока ударит, или кинь гранату!',
    'A MAN! WITH! A DOOR! No bullet gets through! Wait for his blow, or throw a grenade!',
  ],
  gates3: [
    'СВЕТ, КОТОРЫЙ УБИВАЕТ! Лазер бьёт насквозь! Поставь их в ряд, Джек, КАК НА ПАРАДЕ!',
    'THE LIGHT THAT KILLS! The laser goes through them all! Line them up, Jack, LIKE A PARADE!',
  ],
  gates4: [
    'ВТОРЫЕ ВОРОТА ПАЛИ! Продолжение, которое ЛУЧШЕ ПЕРВОЙ ЧАСТИ!',
    'THE SECOND GATE HAS FALLEN! The sequel that BEATS THE ORIGINAL!',
  ],
  gates5: [
    'ТРЕТЬИ ВОРОТА! ТРИЛОГИЯ ЗАВЕРШЕНА! Я плачу! У меня течёт масло!',
    'THE THIRD GATE! THE TRILOGY IS COMPLETE! I’m crying! It’s oil!',
  ],
  gates6: [
    'ВОРОТА КОНЧИЛИСЬ! И ТОГДА… ВОРОТА! САМИ! ПОШЛИ! К ГЕРОЮ! Строем, Джек! ГРАНАТУ ПОД ДВЕРЬ!',
    'HE RAN OUT OF GATES! SO THE GATES! ARE COMING! TO HIM! In ranks, Jack! SLIP A GRENADE UNDER THE DOOR!',
  ],
  gates7: ['ПОСЛЕДНИЕ ВОРОТА ОТКРЫЛИСЬ! САМИ! ИЗ УВАЖЕНИЯ!', 'THE LAST GATE HAS OPENED! BY ITSELF! OUT OF RESPECT!'],

  // The library
  library1: [
    'МЕСТО, ГДЕ ЗАПРЕЩЕНО ШУМЕТЬ! ЧЕЛОВЕК, КОТОРЫЙ НЕ УМЕЕТ ТИХО!',
    'A PLACE WHERE NOISE IS FORBIDDEN! A MAN WHO CANNOT WHISPER!',
  ],
  library2: [
    'Джек. Я скажу шёпотом. Статуи. Стояли. Ближе. К стене.',
    'Jack. I’ll whisper. Those statues. Were. Closer. To the wall.',
  ],
  library3: [
    'НЕ! МОРГАЙ! Тихоня идёт, когда ты отвернулся! Каменную берёт только взрыв и ядро!',
    'DO! NOT! BLINK! A Hush walks when you turn away! In stone, only blasts and cannonballs hurt it!',
  ],
  library4: [
    'ДЕСЯТЬ ТЫСЯЧ КНИГ! НИ ОДНОЙ О ДЖЕКЕ! Ничего, скоро напишут!',
    'TEN THOUSAND BOOKS! NOT ONE ABOUT JACK! Somebody will write it soon!',
  ],
  library5: ['ТЕПЕРЬ ЗДЕСЬ ДЕЙСТВИТЕЛЬНО ТИХО!', 'NOW IT REALLY IS QUIET IN HERE!'],
  library6: [
    'Тсс. Зал для тихого чтения. Джек. Не стреляй. Не дыши. И. Только. Не. Чихай.',
    'Shh. The silent reading room. Jack. Don’t shoot. Don’t breathe. And. Do. Not. Sneeze.',
  ],
  library7: [
    'А! А-А! АПЧХИ-И-И! ДЖЕ-Е-ЕК! ПОЛКИ ПАДАЮТ! ЗА НИМИ! ВСЁ ЭТО ВРЕМЯ! СТОЯЛИ ЧИТАТЕЛИ!',
    'AH! AAH! AAATCHOOO! JAAACK! THE SHELVES ARE GOING DOWN! BEHIND THEM! ALL THIS TIME! STOOD READERS!',
  ],
  library8: ['БУДЬ ЗДОРОВ, ДЖЕК! Больше пожелать НЕКОМУ!', 'BLESS YOU, JACK! There’s NOBODY ELSE LEFT TO SAY IT!'],

  // The plain
  horizon1: [
    'ГДЕ КОНЧАЕТСЯ ЗЕМЛЯ… НАЧИНАЕТСЯ ФИНАЛ! Джек, горизонт ШЕВЕЛИТСЯ!',
    'WHERE THE EARTH ENDS… THE FINALE BEGINS! Jack, the horizon is MOVING!',
  ],
  horizon2: [
    'ОН БЬЁТ ПО ЗЕМЛЕ! ЗЕМЛЯ БЬЁТ ПО ТЕБЕ! Волна близко? ПРЫГАЙ!',
    'HE HITS THE GROUND! THE GROUND HITS YOU! Here comes the wave: JUMP!',
  ],
  horizon3: [
    'ХОЗЯИН! МАСКА ИЗ ЧИСТОГО ЗОЛОТА! Взорви его же кувшин у его ног, Джек, и увидишь, что под ней!',
    'THE HOST! A MASK OF SOLID GOLD! Burst one of his own jars at his feet, Jack, and see what’s under it!',
  ],
  horizon4: ['ТЫСЯЧА ПРОТИВ ОДНОГО! Бедная тысяча!', 'A THOUSAND AGAINST ONE! Poor thousand!'],
  horizon5: [
    'ОДНА НОЧЬ ПРОШЛА! ОДИН СТОРОЖ СТОИТ! Джек… это был… ЛУЧШИЙ ФИЛЬМ, В КОТОРОМ Я ВИСЕЛА!',
    'ONE NIGHT IS OVER! ONE WATCHMAN STANDS! Jack… that was… THE BEST FILM I EVER HUNG IN!',
  ],

  // Whenever it happens
  streak25: [
    'ДВАДЦАТЬ ПЯТЬ БЕЗ ПЕРЕДЫШКИ! Кто-нибудь, СНИМИТЕ ЭТО!',
    'TWENTY-FIVE WITHOUT A BREATH! Will somebody FILM THIS!',
  ],
  streak60: ['ШЕСТЬДЕСЯТ! У МЕНЯ КОНЧИЛИСЬ ВОСКЛИЦАТЕЛЬНЫЕ ЗНАКИ', 'SIXTY! I HAVE RUN OUT OF EXCLAMATION MARKS'],
  firstSecret: [
    'ТАЙНА, СКРЫТАЯ ТЫСЯЧЕЛЕТИЯМИ! Джек на неё НАСТУПИЛ!',
    'A SECRET HIDDEN FOR MILLENNIA! Jack STEPPED ON IT!',
  ],
  coffee: [
    'ЧЕТЫРЕ ДЖЕКА В ОДНОМ ДЖЕКЕ! Двойной кофе: бей вчетверо, ПОКА НЕ ОСТЫЛ!',
    'FOUR JACKS IN ONE JACK! Double espresso: four times the punch WHILE IT’S HOT!',
  ],
  lowHp: [
    'ОН НА КРАЮ ГИБЕЛИ! Джек, это не для афиши! ИЩИ ЛЕПЁШКИ!',
    'HE’S ON THE BRINK OF DEATH! Jack, that wasn’t for the poster! FIND BREAD!',
  ],
  died: ['НЕТ! НЕ-Е-ЕТ! ДЖЕ-Е-ЕК! …Снято! Ещё дубль!', 'NO! NOOO! JAAACK! …Cut! Once more!'],
  shovel: [
    'ОН УБИЛ ИХ ИХ ЖЕ КАМНЕМ! ЛОПАТОЙ! О, эта лопата!',
    'KILLED BY THEIR OWN STONE! WITH A SHOVEL! Oh, that shovel!',
  ],
  still: ['ОН СТОИТ. ОН ДУМАЕТ. Джек, зрители уходят!', 'HE STANDS. HE THINKS. Jack, people are walking out!'],
};
