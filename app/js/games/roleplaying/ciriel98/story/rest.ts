/** What happens in the places of rest: talks, quiet, lessons, the shelf. */
export const rest = {
  text: `
# rs_meditate_water_house
@bg garden evening
Сириэль садится у грядки. Мята растёт, это слышно, если не думать о мяте.
mem: Отец вырезает из коры. Стружка летит в чай. «Ничего, — говорит он, — с корой полезнее».
Стружка всплывает. Она и сейчас там плавает.
! mem_bark; quiet_house

# rs_meditate_lamp_attic
@bg attic night
Лампы висят на чердаке и остывают с разной скоростью. Самая старая щёлкает последней.
mem: Мальчик под мостиком держит чужую лодку двумя пальцами. «Отдашь яблоко — отдам». И отдаёт раньше, чем получает.
! quiet_attic

# rs_meditate_shore_hut
@bg shore evening
Вода приходит, смотрит, кто сидит, и уходит рассказать.
mem: Кто-то зовёт ужинать. Имя слышно, только последний слог всё время за волной.
! quiet_shore

# rs_meditate_bakery
@bg bakery night
Тесто поднимается в темноте. В нём кто-то дышит, и этот кто-то к утру будет булкой.
mem: Рука в руке. Обе мокрые. Дальше не надо, дальше хлеб.
! quiet_bakery

# rs_archive_inter
@bg house day
Тетрадь дежурств. «Среда: суп — Юнна. Калитка — все. Лампа — С.». Под «лампа» так написано на каждой странице, и чернила всё время одного цвета, словно в один вечер.
niarel: Я говорила, можно по очереди.
ciriel: Мне по пути.
niarel: От кровати до калитки по пути что?
Дальше в тетради вклеена записка: «Створ открывается колесом, колесо открывается терпением».

# rs_archive_ch4
@bg attic night
«Погода на Пепельной». Написано четырьмя руками. Первая пишет: «дует». Вторая: «дует». Третья начинает «се» и не кончает.
Четвёртая, крупная, с нажимом: «Хижина у поворота. Дверь открывается внутрь. Дрова класть на место. Груск».

# rs_archive_ch6
@bg hut evening
На мешке печать велкарской мукомольни и приписка карандашом: «Кто везёт под площадками, свет гасить. Кто ест, крошки не мести: по крошкам нас найдут свои».
olma: Мука хорошая. Сама приплыла. Вода отдаёт, когда ей самой не съесть.

# rs_archive_ch7
@bg bakery night
Чертёж из кабинета Торса. На нём стена, за стеной река, под стеной детский башмак: след от него остался на бумаге.
В углу расчёт. «Если верхний створ держать закрытым, давление на стык в четверг к полуночи». И тонко, другим пером: «Кто-то должен стоять и слушать».
ciriel*: Почерк ровный. Как на водомере.
! read_plan

# tr_kettle
@bg yard day
niarel: Полный. До краёв. Через двор и обратно.
ciriel: А о чём думать?
niarel: О дворе.
Чайник тяжёлый. Двор длинный. На середине двора стоят сапоги.
? Вессил знает про сапоги | gestures=none hard=1
* Думать о ручке чайника
    Ручка тёплая. Одна капля падает и ждёт вторую.
* Думать о крышке
    Крышка звенит. Потом перестаёт.
! restraint+1
niarel: Донесла. Чай теперь можно и пить.
[restraint>=3] niarel.smile: Всё. Больше я у тебя ничего не вижу. Это, между прочим, обидно.

# tr_window
@bg house day
haldi: Форточку! Закрой! Не трогая!
Первый раз форточка закрывается вместе с рамой. Второй раз рама остаётся.
haldi: Вот. А силы столько же. Просто с уважением.
! tr_window; xp+40

# tr_thread
@bg house evening
haldi: В ушко. Нет, в ушко. Нет, это палец.
Нитка висит в воздухе и думает. Потом проходит, будто сама хотела.
haldi: Теперь пуговицу Пиммо пришей. Третью сверху. На честном слове висит.
! tr_thread; button_sewn; xp+50

# tr_rainwalk
@bg attic night
kestor: Я лью, ты идёшь. Из лейки. Это искусство, не смейся.
Лейка старая, струек одиннадцать. До лица дошла одна, и та извинилась.
kestor: Мокрый почему-то я.
! tr_rainwalk; xp+60

# tr_silence
@bg shore evening
Ольма чинит сеть. Сириэль чинит сеть. Третья, с рыжими волосами, сидит на своём ранце и ничего не чинит.
Через час кто-то говорит: «Н-да». Никто не спрашивает, о чём.
! tr_silence; xp+60

# tr_loaf
@bg bakery night
haldi: Не бей его. Оно тебе ничего не сделало. Дави и отпускай.
На двухсотом разе Сириэль перестаёт считать. На трёхсотом тесто вздыхает первым.
! tr_loaf; xp+80

# rs_talk_haldi
[respite=bakery, !ev_haldi_bakery] -> ev_haldi_bakery
[respite=shore_hut, !ev_haldi_shore] -> ev_haldi_shore
[respite=water_house, !ev_haldi_house] -> ev_haldi_house
[respite=water_house] haldi: Банки видишь? Двадцать банок. Я на шестерых закрывала. Куда нам на шестерых, нас четверо было. Закрывала и закрывала.
[respite=water_house] ciriel: Теперь шестеро.
[respite=water_house] haldi: Ну вот. Я ж говорила, пригодятся.
[respite=shore_hut] haldi: Ноги покажи. Босая. Я так и знала, что босая, я носки везла.
[respite=shore_hut] ciriel: Мы знакомы?
[respite=shore_hut] haldi: Надевай, надевай. Потом познакомимся.
[respite=bakery] haldi: Очередь видел кто? До угла. А хлеба на пол-угла. Ничего, угол у нас круглый.
[respite=bakery] ciriel: Вы спали?
[respite=bakery] haldi: У печи. Вполглаза. Второй глаз за булками смотрел.

# rs_talk_yunna
[respite=bakery, !ev_yunna_bakery] -> ev_yunna_bakery
[respite=water_house, !ev_yunna_house] -> ev_yunna_house
[respite=water_house] yunna: Двадцать две! Я вчера пересчитала, теперь двадцать две, потому что одну вы привезли! У неё на ручке «соль» нацарапано. Или «щи».
[respite=bakery] yunna: Я теперь разношу! Мне в корзину кладут булки, а под булки записки. Я их не читаю. Там всё про погоду, скучно.

# rs_talk_kestor
[respite=bakery, !ev_kestor_bakery] -> ev_kestor_bakery
[respite=lamp_attic, !ev_kestor_attic] -> ev_kestor_attic
[respite=water_house, !ev_kestor_house] -> ev_kestor_house
[respite=water_house] kestor: Я не дуюсь. У меня щека такая.
[respite=water_house, duel_spar=lost] kestor: Кстати, я сейчас тренируюсь поддаваться. Это труднее. У тебя хорошо получилось.
[respite=lamp_attic] kestor: Я тут дядя. Ламповый дядя. Ко мне ходят с фитилями, и я киваю.
[respite=bakery] kestor: С крыши видно восемь площадок. Девятая за трубой. Я ей вчера помахал, и там помахали. Потом мы оба сделали вид, что это мухи.

# rs_talk_brannock
[respite=water_house, !ev_brannock_house] -> ev_brannock_house
brannock: Скамейку переставили.
ciriel: Она тут и стояла.
brannock: Нет, раньше солнце было слева. А, это я не с той стороны сел.
? Он двигает ногой в сапоге
* «Разнашиваются?»
    brannock: Левый уже. Правый с характером.
* «Он по средам поддаётся»
    brannock: Кто кому. Я тоже поддаюсь. Мы шесть лет не можем доиграть, вежливые оба.
    ! knows_draws
* Посидеть
    Солнце переходит налево.

# rs_talk_niarel
[respite=water_house, !ev_niarel_house] -> ev_niarel_house
niarel: У вессила есть одно неудобство: он короткий, а жизнь длинная. Всего не покажешь.
ciriel: Мне бы и половины не показывать.
niarel: Половина чая тоже чай. Чайник на плите. Если захочешь поносить.

# rs_talk_dremm
[respite=bakery, !ev_dremm_bakery] -> ev_dremm_bakery
[respite=lamp_attic, !ev_dremm_attic] -> ev_dremm_attic
[respite=water_house, !ev_dremm_house] -> ev_dremm_house
[respite=water_house] dremm: Я тут насос посмотрел. Он стучал. Теперь не стучит. Хозяйка говорит, без стука спать не может. Я обратно сделал.
[respite=lamp_attic] dremm: Истопник из меня хороший. Печь понятная. Дверца, огонь, дверца.
[respite=bakery] dremm: Я им заслонку переделал. Она теперь открывается туда, куда её просят.

# rs_talk_pimmo
[respite=shore_hut, !ev_pimmo_shore] -> ev_pimmo_shore
[respite=lamp_attic, !ev_pimmo_attic] -> ev_pimmo_attic
[respite=water_house, !ev_pimmo_house] -> ev_pimmo_house
[rank.pimmo>=2] pimmo: Лавка открыта! Она и ночью открыта, просто ночью я кричу, если её открыть.
[rank.pimmo>=2] @back
[respite=water_house] pimmo: Я проездом. Из-за штрафов. У меня их теперь на двадцать один год, а живу я один раз. Чемодан не трогайте, он закрыт.
[respite=lamp_attic] pimmo: Чемодан закрыт. Он закрыт не от вас, он вообще. Мама говорила: сперва подружись, потом продавай. А то вернут.
[respite=shore_hut] pimmo: Вы меня не помните? Прекрасно! Тогда и цену не помните. Шучу. Я не умею шутить с босыми.

# rs_talk_olma
[respite=shore_hut, !ev_olma_shore] -> ev_olma_shore
olma: Сядь. Ветер с моря. С моря всегда правильный.
ciriel: А с берега?
olma: С берега сплетни.

# rs_talk_mirval
[respite=bakery, !ev_mirval_bakery] -> ev_mirval_bakery
mirval: Я не с вами. Я рядом стою. У меня на «с вами» другой тариф.

# rs_talk_sorro
[respite=bakery, !ev_sorro_bakery] -> ev_sorro_bakery
sorro: У нас наверху смена теперь двенадцать часов. Внизу тоже двенадцать. А в сутках их двадцать четыре, вот и выходит, что я дома в щели.
ciriel: Пирог есть.
sorro.smile: Вот в щель он и пройдёт.
`,
};
