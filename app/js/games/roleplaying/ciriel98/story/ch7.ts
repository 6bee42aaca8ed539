export const ch7 = {
  text: `
# ch7_start
@chapter ch7
@call mid_farewell
@bg river night
Не спится. По всему берегу горят костры, и у каждого кто-то не спит по-своему.
@field river_camp 3 10 up

# ch7_dawn
@nofield
@call let_haldi_3
@music citadel
@bg river evening
@call weather_last
Утро четверга ничем не отличается от вечера среды, только каша другая.
haldi.sad: Я не полечу. Я укачиваюсь. Вот.
В узелке два хлеба. Оба тёплые.
[!bread_for_vorrak] haldi.smile: Один подачка. Два лишние. Запомнила?
[bread_for_vorrak] ciriel.smile: Один подачка. Два лишние.
[bread_for_vorrak] haldi.smile: Запомнила.
haldi.sad: И сапоги. Он же там в носках. По бетону.
? Сапоги стоят носками наружу | gestures=ash,door,lamp hard=3
* «Я туда и обратно» ~door
    haldi.sad: Все туда и обратно. Ешь давай, ещё минута есть.
* «Лампу не убавляйте» ~lamp
    haldi.smile: Я? Я туда ещё масла подолью.
* Обуться самой. В свои ~ash
    haldi.sad: Шнурок.
    ciriel/droop: Я знаю.
[vessil_read=door] haldi.sad: Открыто будет. Не скреби только, просто входи.
[vessil_read=lamp] haldi.smile: Видно тебя. Отовсюду видно.
[vessil_read=ash] haldi.angry: Ну-ка перестань. Ну-ка, как следует сделай.
[vessil_read=hidden] haldi.smile: Вот сейчас не прячь.
[vessil_read=slip] haldi.smile: То-то же.
@flight dome
-> ch7_yard

# ch7_yard
@bg citadel evening
@sound thud
mirval.smile: Сели! Технически это посадка. Пункт два.
Ворота впереди. Двор между ними и вами ходит строем.
[letgo.dremm>=1, !hold_dremm] dremm.sad: Я тут постою. У створки. Чтобы вам было куда выходить.
[letgo.dremm>=1, !hold_dremm] Он уже стоит. Спиной, ровно, и держит.
[letgo.dremm>=1, !hold_dremm] ! !dremm_walks; dremm_door
[letgo.dremm>=1, !hold_dremm] @leave dremm
[letgo.kestor>=1, !hold_kestor] kestor.afraid: Первым пойду. Нет, ты же сказала. Я сказал. Я красиво.
[letgo.kestor>=1, !hold_kestor] Он уходит по лестнице вперёд. Шарф развевается, как и было задумано.
[letgo.kestor>=1, !hold_kestor] ! !kestor_walks; kestor_ahead
[letgo.kestor>=1, !hold_kestor] @leave kestor
Решётку поднимает лебёдка в левой башне: до неё за ямой, бочка подойдёт. Или пройдите мимо двоих с шестами, ключ у них.
@field citadel_yard 3 14 up

# ch7_gate
@nofield
@bg citadel evening
Ворота высотой в три дома. Перед ними машина, которая занимается этими воротами с детства.
[dremm_walks | dremm_door] dremm.smile: Брат её «Бабушкой» зовёт. Она к чужим строгая.
[knows_hinges] ciriel: Петли изнутри снимаются.
[knows_hinges] dremm.afraid: Снимаются. Только ей не говорите, она расстроится.
@battle gate_machine
@bg citadel night
@sound door
=Привратник: Левая створка сегодня в настроении. Проходите. Ноги.
Он похож на Дремма, только шире, и вместо рукавиц у него две левые.
[dremm_door] =Привратник: Там мой у створки стоит. Я ему чаю отнесу. Он скажет, что не пьёт.
? Под створкой сухо, и кошка
* «Он вам письма хранит» {bond.dremm+1}
    =Привратник: Которое с пятном?
    ciriel/lift: Все.
* «Спасибо, что открыли»
    =Привратник: Это не я. Это она сама. Я ей только рассказал, кто там.
@call mid_brothers
-> ch7_inside

# ch7_inside
@bg citadel night
Лестница внутри плотины называется «Сухая». На перилах капли.
@field citadel_stair 3 15 up

# ch7_grusk
grusk.smile: Стойте. Нет, идите. Я больше не при исполнении.
Он сидит на ступеньке с клубком. Спицу держит коленом.
grusk.smile: Оленя довязываю. Левой. Он выходит как бы зайцем.
ciriel: Жена что?
grusk.laugh: Говорит, зайца ей и не хватало.
[grusk_knits] grusk.smile: Лицевую с лица, изнаночную с изнанки. Рука другая, а петля та же. Я вас стерёг, вы учили.
? Под лестницей гудит вода | gestures=door,rain
* «Хлеб будете?» ~door {bond.haldi+1}
    grusk.smile: Вам самим... Это с маком? Давайте.
* «Он наверху?» ~rain
    grusk.sad: Второй день не спускается. Слушает. Там вам дед в носках, он его кормит.
[vessil_read=door] grusk.smile: Я теперь знаю, что это. Это «внутрь открывается».

# ch7_clerk
[clerk_done] =Писарь с термосом: Я вас не видел. Я вас очень подробно не видел, вот журнал.
[clerk_done] @back
! clerk_done
=Писарь с термосом: Вы в списке! Наконец-то! Весь год кто-то приходит, и никого в списке нет!
ciriel.surprised: А я кто там?
=Писарь с термосом: «Сириэль. Одна. Впустить, если с хлебом». Почерк начальника.
? Термос открыт, пахнет мятой
* Посидеть с ним минуту. Подышать {restraint+1}
    Чай горячий. Капля падает с перил. Вессил лежит на плечах, как лежат на тёплом.
* «Дверь наверху заперта?» {dam_key}
    =Писарь с термосом: Была. Я как раз записывал «заперта» и передумал.

# ch7_dam
@nofield
@call mid_bed
@call mid_landing
@music shore
@bg dam evening
Наверху ветер, фонарь и стол. За столом двое. Шашки из хлебного мякиша.
brannock: Твой ход.
vorrak: Я уже сходил.
brannock.smile: Вот и я говорю. Твой ход.
На Бранноке шерстяные носки. Пятка связана так, словно кто-то считал вслух.
[two_spoons] На столе тарелка и две ложки, ручками друг к другу. Вторую не трогали. Протёрли.
[has_bell] @sound bell
[has_bell] В кармане звенит колокольчик, сам.
[has_bell] vorrak.surprised: Кто-то пришёл?
ciriel/lift: Вы ложку забыли вернуть.
brannock.smile: Она в описи. Сириэль, познакомься: это Ворра. Вы знакомы.
vorrak.tired: Уровень шесть ноль девять. К полуночи стык сядет, и будет стена. Навсегда. Тогда я сойду вниз и посплю.
[kept_glove] @call mid_glove_back
? Она ставит сапоги у его стула | gestures=rain,knot,door hard=3
* «Ветер к утру стихнет» ~door
    vorrak.sad: Ветер да.
* «Кривой нос у лодки» ~knot
    vorrak.surprised: Это у всех моих кривой. Ты откуда...
    ciriel/lift: В луже стояла. Внизу. Там сорок два человека и фикус.
* «Хлеба привезли. Два. Лишние» ~rain {gave_bread}
    vorrak.surprised: Лишние.
    Он берёт один. Потом смотрит на второй и берёт нож.
[vessil_read=knot] brannock.smile: Не держи так, дай ему сесть.
[vessil_read=rain] vorrak.sad: Опять вода.
[vessil_read=hidden] vorrak.sad: Ты стала как я. Не надо как я.
[vessil_read=slip] vorrak.smile: Левый у тебя всегда был болтун.
[bitten_bun] ciriel/lift: А это от девочки с ведром на голове. Она откусила, но с другой стороны.
[bitten_bun] Он вертит булку. Другой стороны у булки нет.
[news_twins] ciriel/lift: У Левона двойня.
[news_twins] vorrak.surprised: ...Мальчики?
[news_twins] ciriel/door: Спустись и спроси.
vorrak.sad: Отойди от створа. Пожалуйста. Я не хочу никого просить второй раз.
brannock: Я чайник пока поставлю.
@battle vorrak
-> ch7_choice

# ch7_choice
@music ossaret
@call mid_cups
@call game_dam
@call tale_dam
@call let_lights
@bg dam night
@sound water
Стена капает. Потом течёт. Тонко, как в раковине на чужой кухне.
vorrak.sad: Девятый день шёл дождь. Нас связали одной верёвкой.
ciriel/droop: Узел намок.
vorrak.sad: Ты держала. Потом перестала. Я три часа слушал, как ты перестала. Я с тех пор только и слушаю.
[knows_river] ciriel/droop: Ты держался за корягу. Мне Груск сказал.
[knows_river] vorrak.surprised: Я ему это диктовал как погоду.
[letgo_vorrak] vorrak.sad: И шашку в тот раз. Я считал, кто первый. Не досчитал.
[knows_draws] ciriel*/droop: «Он один раз умел. Хватило».
Рычаг верхнего створа между ними. Если не открыть, река станет стеной. Если открыть, стена станет рекой.
[kestor_ahead] Снизу, с лестницы, машут фонарём. Красиво. Это Кестор дошёл первым и держит дверь.
[dremm_door] Ещё ниже горит второй огонь. У створки. Там кто-то пьёт чай и говорит, что не пьёт.
[river_door] ciriel/lift: Эмми, шесть лет, нарисовала тут дверь.
[river_door] vorrak.surprised: Где?
[river_door] ciriel/lift: Где рычаг. «Река тоже живёт, ей нужна дверь».
[river_door] Он долго смотрит на рычаг. Никогда не думал о нём как о ручке.
[early_bottle] ciriel/lift: Бутылка приплыла раньше меня. На час. «Напоить горячим».
[early_bottle] vorrak: Расходы я возмещу.
[early_bottle] ciriel/sway: Уха. Две тарелки.
@crossroads
? Он смотрит на её вессил. Он ждал этого четырнадцать лет
* Взять рычаг у него из рук. Силой {dark+30} -> end_dark
* [restraint>=2 | dark<12] Встать рядом. Ничего не показывать и не прятать -> end_calm
* [palace>=50] «Ты считал до четырёх» -> end_memory

# end_dark
Сила это просто. Это как закрыть форточку. Вместе с рамой.
@sound thud
Воррак сидит у стены. Колпачки с его вессила укатились в щель, и слышно, как они катятся: долго.
! uncapped
@show vorrak outfit=bare vessil=droop
ciriel.tired: Теперь я буду слушать.
vorrak.sad/droop: Не надо. Это тяжело.
ciriel: Иди спать.
Створ закрыт. Река за стеной стоит и смотрит.
brannock.sad: Чай готов.
Никто не идёт. Он наливает три чашки. Сидит. Потом убирает одну. Потом, подумав, вторую.
brannock.sad: Сапоги я тут оставлю. Они теперь тебе.
? Они велики
* Надеть
    Сухие. Внутри стельки из газеты, и на газете четверг.
* Поставить носками внутрь
    Никто не приходит поправить.
@music cells
@call mid_dark_level
@call mid_dark
@ending dark

# end_calm
Она встаёт рядом и кладёт ладони на перила. Вессил лежит на плечах. На нём видно всё, что есть, и ничего сверх того.
vorrak.surprised: Они у тебя не дрожат.
ciriel/lift: Сапоги вот привезла.
vorrak.sad: Я высушил твой сад.
ciriel/lift: Мята взойдёт. Она и не такое.
Капает. Они слушают вдвоём, и получается вдвое тише.
vorrak.sad: Я не умею это открывать. Я только закрывать учился.
ciriel.smile: Колесо ржавое. Надо спиной. Юнна научила.
? Вдвоём, спиной к спине | gestures=door,rain
* «На счёт четыре» ~door
    vorrak.smile: Раз.
* «Полегче. Она проснётся, испугается» ~rain
    vorrak.surprised: Кто?
    ciriel.smile: Река.
@sound water
Вода идёт вниз не стеной. Она идёт, как идут домой: сначала один, потом остальные.
brannock.smile: Жмут?
Он сам себя и спрашивает. Обулся. Ходит по плотине, обходя кошку, которой тут нет.
ciriel/lift: Сапоги просушил?
brannock.smile: К утру обещали без дождя.
vorrak.afraid: Я... Вы, наверное, сейчас домой.
brannock.laugh: Все домой. Халди на восьмерых наварила, а нас сколько?
Он считает. Считает ещё раз, медленно, чтобы Воррак успел оказаться в числе.
@call mid_way_home
@music home
@bg gate evening
Калитка скрипит: туда.
Лампа у калитки слепит глаза. Её никто не убавляет.
@call mid_first_night
! finale=calm
-> home_feast

# end_memory
vorrak.surprised: Что?
ciriel/droop: На берегу. Берег подо мной поехал. Ты посмотрел на мои ноги и стал считать. Раз.
vorrak.angry: Нет. Ты отпустила. Я слушал.
ciriel/knot: Два. У меня рука до весны не сгибалась. Я так держала, что она забыла, как разжиматься.
Он смотрит на её левую. Она не сгибается на дождь, а дождя нет.
ciriel/knot: Три.
vorrak.afraid: Не надо.
ciriel.smile: Я тебе яблоко должна.
Ветер ложится. Слышно, как внизу, в мокрой темноте, четырнадцать лет кто-то держится за корягу, и вот перестаёт.
vorrak.sad: ...Четыре.
! uncapped
@show vorrak outfit=bare vessil=lift
Его вессил поднимается. Колпачки слетают сами, один за другим, и звенят: оказывается, они всё-таки умеют.
? Рука в руке. Обе сухие | gestures=knot,rain,lamp
* Не отпускать ~knot
    vorrak.smile/lift: Теперь можно.
    ciriel.smile: Я знаю.
    Они стоят так ещё немного. Просто рычаг тугой, и нужны обе.
* «Лодку-то отдай» ~lamp
    vorrak.smile/lift: За яблоко.
    ciriel.smile: Кислое.
    vorrak.laugh/sway: Других там и не было.
@sound water
Река идёт домой.
brannock.laugh: А я говорил, доиграем.
vorrak.smile/sway: Кто выиграл?
brannock.sly: Я шашки съел. Хлеб же.
@call mid_way_home
@music home
@bg house evening
haldi.angry: Руки мыли?
vorrak.afraid/twitch: Нас...
haldi.smile: Река, знаю. Садись. Худой какой. Ты ешь вообще?
Он ест. Солонка стоит на другом конце стола. Он встаёт, идёт, возвращается. Четыре раза.
yunna.laugh: Двадцать три! Ложек двадцать три! Откуда?!
brannock.laugh: Я же говорил им. Пригодится вторая.
@call mid_first_night
! finale=memory
-> home_feast
`,
};
