/** What those who travel along say to each other by the samovar of the train. Each scene is overheard once. */
export const crewTalks = `
=== crew
? knows:pellin,knows:ilyena,!told_crew_both -> both
? knows:pellin,knows:ilyena,fights>7,!told_crew_name -> name
? knows:kestrin,knows:ilyena,!told_crew_blind -> blind
? knows:galdo,knows:pellin,!told_crew_onion -> onion
? knows:pavrin,knows:ilyena,!told_crew_sign -> sign
? knows:mirabo,knows:pellin,!told_crew_coin -> coin
? knows:sabrel,knows:pellin,!told_crew_tag -> tag
? knows:galdo,knows:orlec,!told_crew_ball -> ball
? knows:sabrel,knows:ilyena,fights>24,!told_crew_gloves -> gloves
? knows:sabrel,knows:kestrin,fights>27,!told_crew_red -> red
? knows:dorrin,knows:sabrel,!told_crew_last -> last
? knows:lirra,knows:pellin,fights>16,!told_crew_high -> high
? knows:galdo,knows:ilyena,fights>20,!told_crew_honest -> honest
? knows:orlec,knows:nerinna,!told_crew_third -> third
? knows:tamsel,knows:pavrin,fights>22,!told_crew_post -> post
? knows:sabrel,knows:pellin,done:date,!told_crew_umbrella -> umbrella
? knows:kestrin,knows:pellin,done:cake,!told_crew_station -> station
? knows:ilyena,done:cake,!told_crew_way -> way
# both pellin
А ты правда в двух местах сразу?
@ilyena Правда. Одна я чай разношу, другая сижу.
@pellin А настоящая которая?
@ilyena Которая устала.
@me Пеллин уходит по коридору проверять. Возвращается. «Обе устали. Я обеим подушку дала».
# name pellin
А у тебя имя есть?
* Есть. -> keep
* Забыл. -> you
# keep pellin
Не говори. Пусть у тебя будет. Я вот своё всем говорю, и оно уже всё в пальцах.
# you pellin
Хочешь, я буду звать тебя «ты»? У меня «ты» ещё никого не было.
# blind kestrin
Мне снилось, что я всему поезду машу красным. Все стоят. А один дедушка идёт. Я машу, а он идёт! Подошёл и говорит: «Доченька, я красного не вижу».
@ilyena И что?
@kestrin И ничего! Он дошёл! Понимаешь? Он просто дошёл!
# onion galdo
Суп доешь.
@pellin Там лук.
@galdo Там нет лука.
@pellin Там был лук. Я его помню.
@me Галдо долго смотрит в кастрюлю. Потом достаёт тетрадь с рецептами и записывает: «Лук помнят».
# sign pavrin
Можно, я чай разнесу? У меня руки без сумки чешутся.
@ilyena В третье, четвёртое и шестое.
@pavrin Разнёс. В шестом расписались.
@ilyena За чай? У нас не расписываются.
@pavrin Он сам попросил. Сказал: «Хоть где-нибудь».
# coin mirabo
У тебя за ухом… Раз! Монетка!
@pellin Это моя. Она у меня в кармане была.
@mirabo Да. Я же говорил, я не умею.
@pellin А обратно умеешь?
@me Обратно он умеет. Она хлопает, и он два часа ходит красный.
# tag pellin
А почему ты всех бьёшь?
@sabrel Они за мной бегут.
@pellin За мной тоже бегали. Это салочки. Тебя что, никто не научил?
@me Сабрель молчит до следующего столба. Потом трогает Пеллин за плечо, одним пальцем, и очень серьёзно говорит: «Ты водишь».
# ball galdo
Механик! У меня в кастрюле стучит.
@orlec Третья фрикаделька слева. Биение.
@galdo Это чинится?
@orlec Съешь, и пройдёт.
# gloves ilyena
Подстаканник возьмите, обожжётесь.
@sabrel Я в перчатках.
@ilyena Снимите.
@sabrel Зачем?
@ilyena Чтобы знать, что горячий.
@me Она снимает. Держит стакан, дует на пальцы и не отдаёт. По-моему, ей нравится.
# red kestrin
Ты через сорок человек прошла и ни разу не остановилась. Как?
@sabrel Никто не сказал «стой».
@kestrin А если я скажу?
@sabrel Скажи.
@me Кестрин поднимает красный флажок. Сабрель останавливается. Обе ужасно удивлены и не знают, что делать дальше.
# last dorrin
Извините. Я тоже тогда за вами бежал. Сзади всех.
@sabrel Сорок первый.
@dorrin Вы считали?!
@sabrel Сорок кричали. Один бежал молча. Я из-за тебя и обернулась.
@me Сорок первый до вечера ходит с прямой спиной и всем наливает.
# high lirra
А твой молоток летает?
@pellin Один раз.
@lirra И как?
@pellin Потом мы чинили окно.
@lirra Гриша говорит, у него тоже первый раз был в окно.
# honest galdo
Чай у вас сегодня пустой.
@ilyena А суп у вас честный.
@galdo Это хорошо или плохо?
@ilyena Это больно. Ещё половник.
# third orlec
Слышите? Левое. Двадцать шесть лет жалуется.
@nerinna Это не жалоба. Это фа-диез. Дайте ключ. Не этот. Гаечный.
@me Утром левое и правое стучат в терцию. Орлек звонит жене, молчит в трубку и держит её у пола. Жена слушает до самой станции.
# post tamsel
Вы марки чем гасили?
@pavrin Штемпелем.
@tamsel Насквозь?
@pavrin Нет. Чтобы дошло.
@tamsel Чтобы дошло… А можно, я попробую? Тихонько?
@me Она пробивает салфетку. На салфетке остаётся не дырка, а вмятинка. Тамсель прячет её в паспорт.
# umbrella sabrel
Подержи зонт.
@pellin Он открыт. Дождя нет.
@sabrel Я знаю.
@pellin А зачем?
@sabrel Чтобы меня было видно. Издалека.
@me Пеллин держит зонт двумя руками, выше головы, и старается, чтобы было видно.
# station kestrin
Мы станцию проехали. Из-за торта. Она там стояла, вся освещённая, и никто ей даже не помахал.
@pellin Я помахала.
@kestrin Чем?
@pellin Молотком. Она поняла.
# way ilyena
Двадцать лет езжу, а этого пути не знаю. Даже подстаканники звенят по-другому. Вы не боитесь?
* Немного. -> little
* Нет. Чай же есть. -> tea
# little ilyena
И я немного. Давайте складывать. У вас немного, у меня немного. Смотрите-ка, не складывается. Делится.
# tea ilyena
Вот. Вот за этим я и пошла в проводницы. Чтобы кто-нибудь один раз так сказал.
`;
