/** What happens in the places of rest: talks, quiet, lessons, the shelf. */
export const rest = {
  text: `
# rs_meditate_water_house
[again_meditate_water_house] Мята подросла на полмысли.
[again_meditate_water_house] @back
! again_meditate_water_house
@bg garden evening
Сириэль садится у грядки. Мята растёт, это слышно, если не думать о мяте.
@still bark
mem: Отец вырезает из коры. Стружка летит в чай. «Ничего, — говорит он, — с корой полезнее».
@still
Стружка всплывает. Она и сейчас там плавает.
! mem_bark; quiet_house
? Рядом садится кошка и тоже думает
* О чём думает кошка
    О том, что мята невкусная, а люди сидят. Значит, вкусно сидеть.
* О чём не надо думать
    Сапоги стоят на крыльце. Об этом не надо. Об этом и не думается, просто видно.
    ! xp+8

# rs_meditate_lamp_attic
[again_meditate_lamp_attic] Самая старая лампа щёлкает. Спокойной ночи.
[again_meditate_lamp_attic] @back
! again_meditate_lamp_attic
@bg attic night
Лампы висят на чердаке и остывают с разной скоростью. Самая старая щёлкает последней.
@still bridge
mem: Мальчик под мостиком держит чужую лодку двумя пальцами. «Отдашь яблоко — отдам». И отдаёт раньше, чем получает.
@still
! quiet_attic
Внизу, на улице, кто-то идёт без фонаря и поёт, чтобы было видно.
? Песня про то, что пора домой
* Подпеть
    Голос внизу сбивается и берёт выше. Так они доходят до угла вдвоём, один по земле, другая по крыше.
    ! xp+12
* Поставить лампу на подоконник
    Песня замолкает. Шаги становятся увереннее. «Спасибо», говорит темнота.
    ! xp+12; bond.pimmo+1

# rs_meditate_shore_hut
[again_meditate_shore_hut] Вода приходит, узнаёт и уходит.
[again_meditate_shore_hut] @back
! again_meditate_shore_hut
@bg shore evening
Вода приходит, смотрит, кто сидит, и уходит рассказать.
mem: Кто-то зовёт ужинать. Имя слышно, только последний слог всё время за волной.
! quiet_shore
? Если закрыть глаза, слышно две волны: одну спереди, одну внутри
* Слушать ту, что спереди
    Она говорит: «Шшш». Все думают, что это звук. Это просьба.
* Слушать ту, что внутри
    Там кто-то моет посуду и напевает. Тарелок шесть. Одну моют дольше, она стоит третьей снизу.
    ! mem_spoon; xp+12

# rs_meditate_bakery
[again_meditate_bakery] Тесто дышит. Можно вместе.
[again_meditate_bakery] @back
! again_meditate_bakery
@bg bakery night
Тесто поднимается в темноте. В нём кто-то дышит, и этот кто-то к утру будет булкой.
@still rope
mem: Рука в руке. Обе мокрые. Дальше не надо, дальше хлеб.
@still
! quiet_bakery
? Под утро всегда есть минута, когда все спят и никто не притворяется
* Обойти и укрыть
    Кестор. Дремм. Юнна с кошкой. Рыжая в сапогах. Халди открывает один глаз, видит и закрывает: спит.
    ! bond.haldi+1; xp+20
* Поспать самой
    Просыпается она укрытой. Пятью разными одеялами.
    ! xp+20

# rs_archive_inter
[again_archive_inter] Тетрадь закрыта. На обложке отпечаток кошачьей лапы: дежурила.
[again_archive_inter] @back
! again_archive_inter
@bg house day
Тетрадь дежурств. «Среда: суп — Юнна. Калитка — все. Лампа — С.». Под «лампа» так написано на каждой странице, и чернила всё время одного цвета, словно в один вечер.
niarel: Я говорила, можно по очереди.
ciriel/twitch: Мне по пути.
niarel.sly: От кровати до калитки по пути что?
Дальше в тетради вклеена записка: «Створ открывается колесом, колесо открывается терпением».
? Тетрадь открывается сама на трёх местах
* Страница с пятном от варенья
    «Кто съел юбилейную сливу? — Х.» «Не я. — К.» «Не я. — Ю.» «Я. Она сама просилась. — Н.»
    niarel: Она и просилась.
* Страница с засушенной мятой
    «Сегодня никто не пришёл. Подлила. Завтра, наверное». Таких страниц две тысячи сто девяносто. Мята на каждой свежая.
    niarel: Я хотела посчитать и не стала.
* Последняя
    «Калитка — все» зачёркнуто. Сверху: «Калитка сама».
    ! xp+10

# rs_archive_ch4
[again_archive_ch4] Новая запись, пятой рукой: «Дует. Но мы дошли».
[again_archive_ch4] @back
! again_archive_ch4
@bg attic night
«Погода на Пепельной». Написано четырьмя руками. Первая пишет: «дует». Вторая: «дует». Третья начинает «се» и не кончает.
Четвёртая, крупная, с нажимом: «Хижина у поворота. Дверь открывается внутрь. Дрова класть на место. Груск».
? Между страницами заложены чужие записки
* Записка, сложенная уголком
    «Кто найдёт хижину: под третьей доской чай. Под четвёртой сахар. Под пятой не смотрите, там я прячу от жены её фотографию».
* Карта, нарисованная на обёртке
    Дорога, буря, крыша. Ещё крыша. Кто-то шёл и на каждом навесе рисовал человечка: одного, одного, одного. На последнем двоих.
    ! xp+12
* Билет
    До станции «Дубки». В один конец. Не прокомпостирован: не решился.

# rs_archive_ch6
[again_archive_ch6] Мешок пуст. Бутылки стоят по росту и ждут прилива.
[again_archive_ch6] @back
! again_archive_ch6
@bg hut evening
На мешке печать велкарской мукомольни и приписка карандашом: «Кто везёт под площадками, свет гасить. Кто ест, крошки не мести: по крошкам нас найдут свои».
olma: Мука хорошая. Сама приплыла. Вода отдаёт, когда ей самой не съесть.
olma: Там ещё бутылки. Я их не открываю, я по форме читаю.
? Бутылок три, и все хотят быть прочитанными
* Зелёная
    «Мама, у нас всё хорошо. Нас теперь не видно с улицы, и дядя Сорро учит всех говорить шёпотом. Шёпотом арифметика легче».
* Прозрачная
    «Продам барабан. Или подарю. Или просто постучу один раз, очень хочется».
    Она стучит по бутылке. Один раз. За того человека.
    ! xp+12
* Тёмная, с сургучом
    Почерк ровный, как линейка. «Если кого-то вынесет ниже моста, прошу напоить горячим. Расходы возмещу». Подписи нет. Есть уровень: четыре девятнадцать.
    olma.sad: Эта пришла раньше тебя. На час.
    ! early_bottle; knows_caps

# rs_archive_ch7
[again_archive_ch7] Чертёж свёрнут. Башмак стоит сверху и никого не пускает.
[again_archive_ch7] @back
! again_archive_ch7
@bg bakery night
Чертёж из кабинета Торса. На нём стена, за стеной река, под стеной детский башмак: след от него остался на бумаге.
В углу расчёт. «Если верхний створ держать закрытым, давление на стык в четверг к полуночи». И тонко, другим пером: «Кто-то должен стоять и слушать».
ciriel*/coil: Почерк ровный. Как на водомере.
! read_plan
На обороте чертежа пробы пера. Кто-то учился подписываться без петельки.
? Под башмаком был приклеен ещё листок
* Отклеить
    «Эмми, 6 лет. План дома. Тут мама. Тут папа. Тут река, она тоже живёт, ей нужна дверь».
    ciriel*/lift: Дверь. В стене нужна дверь. Шестилетним виднее.
    ! river_door; restraint+1
* Оставить
    Клей старый. Держится на честном слове, как всё в этой истории.

# tr_kettle
@bg yard day
[respite=shore_hut] Она закрывает глаза. Чей это двор, она не знает. Ноги знают, сколько в нём шагов.
[respite=lamp_attic | respite=bakery] Двор далеко. Сириэль закрывает глаза и берёт чайник. Ниарель там, конечно, уже стоит.
[restraint=0] niarel: Полный. До краёв. Через двор и обратно.
[restraint=0] ciriel: А о чём думать?
[restraint=0] niarel.sly: О дворе.
[restraint=1] niarel.sly: Теперь кипяток. И по дороге скажи мне, который час.
[restraint=1] ciriel/twitch: Половина десятого.
[restraint=1] niarel.sly: Рано сказала. Ты ещё не пошла.
[restraint>=2] niarel: Теперь пустой.
[restraint>=2] ciriel: Пустой же не прольётся.
[restraint>=2] niarel.smile: Вот и посмотрим.
[restraint<2] Чайник тяжёлый. Двор длинный. На середине двора стоят сапоги.
[restraint>=2] Пустой тяжелее. Двор длинный. На середине двора стоят сапоги.
? Вессил знает про сапоги | gestures=none hard=1
* Думать о ручке чайника
    Ручка тёплая. Одна капля падает и ждёт вторую.
* Думать о крышке
    Крышка звенит. Потом перестаёт.
! restraint+1
[restraint<3] niarel.smile: Донесла. Чай теперь можно и пить.
[restraint>=3] niarel.smile: Донесла. Ни капли лишней.
[restraint>=3] niarel.smile: Всё. Больше я у тебя ничего не вижу. Буду теперь смотреть на погоду.

# tr_window
@bg house day
[respite!=water_house] Форточка здесь своя, а голос тот же. Его слышно от самого дома.
haldi.angry: Форточку! Закрой! Не трогая!
Первый раз форточка закрывается вместе с рамой. Второй раз рама остаётся.
haldi.smile: Вот. А силы столько же. Просто с уважением.
! tr_window; xp+40
haldi.angry: А теперь дверь. Нет, не всю! Ручку!
Ручка ложится в ладонь. Дверь стоит и не понимает, за что её обезглавили.
haldi.smile: Ну вот. Теперь сквозняку взяться не за что.

# tr_thread
@bg house evening
[respite!=water_house] Иголка здесь чужая. Сириэль держит её так, как держали ту.
haldi.angry: В ушко. Нет, в ушко. Нет, это палец.
Нитка висит в воздухе и думает. Потом проходит, будто сама хотела.
haldi: Теперь пуговицу Пиммо пришей. Третью сверху. На честном слове висит.
! tr_thread; button_sewn; xp+50
? Нитки осталось на один стежок
* Зашить Халди карман
    haldi.sad: Я туда руку клала. Полгода клала, она проваливалась. Ой. Держится.
    ! bond.haldi+1
* Отпустить нитку летать
    Она пролетает комнату, примеряется к люстре и садится на плечо, как попугай.

# tr_rainwalk
@bg attic night
[respite=shore_hut] Лейка у Ольмы похожая. Кто лил из той, она не помнит. Плечо помнит, с какой стороны.
kestor.smile: Я лью, ты идёшь. Из лейки. Это искусство, не смейся.
Лейка старая, струек одиннадцать. До лица дошла одна, и та извинилась.
kestor.sad: Мокрый почему-то я.
! tr_rainwalk; xp+60
? Лейка пуста, а Кестор нет
* Подать полотенце
    kestor.sly: Я не вытираюсь. Я обсыхаю. Это аристократичнее.
    Он чихает. Аристократично.
    ! bond.kestor+1
* «Ещё раз?»
    kestor.laugh: Теперь ты лей! Я покажу, как надо!
    Он показывает. Мокрый чердак, лавка под чердаком и человек в лавке, который зашёл за фитилём.

# tr_silence
@bg shore evening
[respite=bakery] Сеть Ольма дала с собой. Сидеть над ней можно и тут, если знать, кто рядом.
Ольма чинит сеть. Сириэль чинит сеть. Третья, с рыжими волосами, сидит на своём ранце и ничего не чинит.
Через час кто-то говорит: «Н-да». Никто не спрашивает, о чём.
! tr_silence; xp+60
? Осталась одна дырка, и никто не хочет зашивать её последним
* Оставить
    olma.smile: Пусть. Через неё рыбы разговаривают.
* Зашить втроём
    Три руки, одна иголка. Мирваль колет палец и не выставляет счёт.
    ! bond.mirval+1

# tr_wall
@bg house day
[respite=water_house] brannock: Я в кладовку, ты сюда. Стена одна, нас двое. Стучи, чего хочешь.
[respite!=water_house] Стена тут чужая, но все стены в родстве. За ней кто-то тоже не спит.
Сириэль стучит: «ЧАЮ».
За стеной долго думают.
[respite=water_house] brannock.surprised: «ЧАЩУ»? Я грабли принёс. Где заросло?
[respite!=water_house] Оттуда отвечают: «КАКУЮ ЧАЩУ».
? Весь секрет в паузах. Стучать умеет и дятел
* Паузу подлиннее
    Она стучит одну букву и ждёт. За стеной придвигают табуретку и тоже ждут.
    Оказывается, это и было слово. Оно значит «посиди».
* Паузу покороче
    Выходит «ЧАЙКУ». За стеной оскорбляются за птицу. Потом приносят чаю: по дороге дошло.
! tr_wall; xp+40

# tr_pot
[respite=water_house | respite=bakery] yunna: Ноги вот так, будто под вами кошка. Локти наружу. И лицо!
[respite=water_house | respite=bakery] ciriel: Какое лицо?
[respite=water_house | respite=bakery] yunna.smile: Горячее!
[respite=lamp_attic | respite=shore_hut] Юнны тут нет. Есть кастрюля, порог и колени, которые всё запомнили: широко, низко, локти наружу.
Кастрюля полная. Дорогу уступают все: сперва люди, потом мебель.
? На полпути кто-то стоит и смотрит на облако
* «Горячо!»
    Он отпрыгивает, как в двадцать лет, и оглядывается, кто это прыгнул.
* Обойти, не расплескав
    Ни капли. Тот, с облаком, так и не узнает, что вокруг него прошёл обед.
В кастрюле, между прочим, вода. Холодная. Важно было нести.
! tr_pot; xp+40

# tr_loaf
@bg bakery night
haldi.angry: Не бей его. Оно тебе ничего не сделало. Дави и отпускай.
На двухсотом разе Сириэль перестаёт считать. На трёхсотом тесто вздыхает первым.
! tr_loaf; xp+80
haldi.smile: Чувствуешь? Вот сейчас оно тебе поверило.
ciriel.surprised: Тесто?
haldi.smile: Ну а кто же. Ты да оно. Больше тут никого.
За спиной очередь. Вся очередь честно смотрит в стену.

# rs_talk_haldi
[respite=bakery, !ev_haldi_bakery] -> ev_haldi_bakery
[respite=bakery, !late_haldi_bakery] -> late_haldi_bakery
[respite=shore_hut, !ev_haldi_shore] -> ev_haldi_shore
[respite=shore_hut, !late_haldi_shore] -> late_haldi_shore
[respite=water_house, !ev_haldi_house] -> ev_haldi_house
[respite=water_house, !late_haldi_house] -> late_haldi_house
[respite=water_house] haldi.sad: Банки видишь? Двадцать банок. Я на шестерых закрывала. Куда нам на шестерых, нас четверо было. Закрывала и закрывала.
[respite=water_house] ciriel/lift: Теперь шестеро.
[respite=water_house] haldi.smile: Ну вот. Я ж говорила, пригодятся.
[respite=shore_hut] haldi.sad: Ноги покажи. Босая. Я так и знала, что босая, я носки везла.
[respite=shore_hut] ciriel/twitch: Мы знакомы?
[respite=shore_hut] haldi.sad: Надевай, надевай. Потом познакомимся.
[respite=bakery] haldi.smile: Очередь видел кто? До угла. А хлеба на пол-угла. Ничего, угол у нас круглый.
[respite=bakery] ciriel: Вы спали?
[respite=bakery] haldi.tired: У печи. Вполглаза. Второй глаз за булками смотрел.

# rs_talk_yunna
[respite=bakery, !ev_yunna_bakery] -> ev_yunna_bakery
[respite=bakery, !late_yunna_bakery] -> late_yunna_bakery
[respite=water_house, !ev_yunna_house] -> ev_yunna_house
[respite=water_house, !late_yunna_house] -> late_yunna_house
[respite=water_house] yunna.laugh: Двадцать две! Я вчера пересчитала, теперь двадцать две, потому что одну вы привезли! У неё на ручке «соль» нацарапано. Или «щи».
[respite=bakery] yunna.smile: Я теперь разношу! Мне в корзину кладут булки, а под булки записки. Я их не читаю. Там всё про погоду, скучно.

# rs_talk_kestor
[respite=bakery, !ev_kestor_bakery] -> ev_kestor_bakery
[respite=bakery, !late_kestor_bakery] -> late_kestor_bakery
[respite=lamp_attic, !ev_kestor_attic] -> ev_kestor_attic
[respite=lamp_attic, !late_kestor_attic] -> late_kestor_attic
[respite=water_house, !ev_kestor_house] -> ev_kestor_house
[respite=water_house, !late_kestor_house] -> late_kestor_house
[respite=water_house] kestor.angry: Я не дуюсь. У меня щека такая.
[respite=water_house, duel_spar=lost] kestor.sly: Кстати, я сейчас тренируюсь поддаваться. Это труднее. У тебя хорошо получилось.
[respite=lamp_attic] kestor.smile: Я тут дядя. Ламповый дядя. Ко мне ходят с фитилями, и я киваю.
[respite=bakery] kestor.smile: С крыши видно восемь площадок. Девятая за трубой. Я ей вчера помахал, и там помахали. Потом мы оба сделали вид, что это мухи.

# rs_talk_brannock
[respite=water_house, !ev_brannock_house] -> ev_brannock_house
[respite=water_house, !late_brannock_house] -> late_brannock_house
brannock: Скамейку переставили.
ciriel: Она тут и стояла.
brannock.laugh: Нет, раньше солнце было слева. А, это я не с той стороны сел.
? Он двигает ногой в сапоге
* «Разнашиваются?»
    brannock.smile: Левый уже. Правый с характером.
* «Он по средам поддаётся»
    brannock.smile: Кто кому. Я тоже поддаюсь. Мы шесть лет не можем доиграть, вежливые оба.
    ! knows_draws
* Посидеть
    Солнце переходит налево.

# rs_talk_niarel
[respite=water_house, !ev_niarel_house] -> ev_niarel_house
[respite=water_house, !late_niarel_house] -> late_niarel_house
niarel.smile: У вессила есть одно неудобство: он короткий, а жизнь длинная. Всего не покажешь.
ciriel/twitch: Мне бы и половины не показывать.
niarel.smile: Половина чая тоже чай. Чайник на плите. Если захочешь поносить.

# rs_talk_dremm
[respite=bakery, !ev_dremm_bakery] -> ev_dremm_bakery
[respite=bakery, !late_dremm_bakery] -> late_dremm_bakery
[respite=lamp_attic, !ev_dremm_attic] -> ev_dremm_attic
[respite=lamp_attic, !late_dremm_attic] -> late_dremm_attic
[respite=water_house, !ev_dremm_house] -> ev_dremm_house
[respite=water_house, !late_dremm_house] -> late_dremm_house
[respite=water_house] dremm.smile: Я тут насос посмотрел. Он стучал. Теперь не стучит. Хозяйка говорит, без стука спать не может. Я обратно сделал.
[respite=lamp_attic] dremm.smile: Истопник из меня хороший. Печь понятная. Дверца, огонь, дверца.
[respite=bakery] dremm.smile: Я им заслонку переделал. Она теперь открывается туда, куда её просят.

# rs_talk_pimmo
[respite=bakery, !ev_pimmo_bakery] -> ev_pimmo_bakery
[respite=bakery, !late_pimmo_bakery] -> late_pimmo_bakery
[respite=shore_hut, !ev_pimmo_shore] -> ev_pimmo_shore
[respite=shore_hut, !late_pimmo_shore] -> late_pimmo_shore
[respite=lamp_attic, !ev_pimmo_attic] -> ev_pimmo_attic
[respite=lamp_attic, !late_pimmo_attic] -> late_pimmo_attic
[respite=water_house, !ev_pimmo_house] -> ev_pimmo_house
[respite=water_house, !late_pimmo_house] -> late_pimmo_house
[rank.pimmo>=2] pimmo.laugh: Лавка открыта! Она и ночью открыта, просто ночью я кричу, если её открыть.
[rank.pimmo>=2] @back
[respite=water_house] pimmo.sad: Я проездом. Из-за штрафов. У меня их теперь на двадцать один год, а живу я один раз. Чемодан не трогайте, он закрыт.
[respite=lamp_attic] pimmo.sly: Чемодан закрыт. Он закрыт не от вас, он вообще. Мама говорила: сперва подружись, потом продавай. А то вернут.
[respite=shore_hut] pimmo.smile: Вы меня не помните? Прекрасно! Тогда и цену не помните. Шучу. Я не умею шутить с босыми.

# rs_talk_olma
[respite=shore_hut, !ev_olma_shore] -> ev_olma_shore
[respite=shore_hut, !late_olma_shore] -> late_olma_shore
olma: Сядь. Ветер с моря. С моря всегда правильный.
ciriel: А с берега?
olma.sly: С берега сплетни.

# rs_talk_mirval
[respite=bakery, !ev_mirval_bakery] -> ev_mirval_bakery
[respite=bakery, !late_mirval_bakery] -> late_mirval_bakery
mirval.sly: Я не с вами. Я рядом стою. У меня на «с вами» другой тариф.

# rs_talk_sorro
[respite=bakery, !ev_sorro_bakery] -> ev_sorro_bakery
[respite=bakery, !late_sorro_bakery] -> late_sorro_bakery
sorro.tired: У нас наверху смена теперь двенадцать часов. Внизу тоже двенадцать. А в сутках их двадцать четыре, вот и выходит, что я дома в щели.
ciriel/lift: Пирог есть.
sorro.smile: Вот в щель он и пройдёт.
`,
};
