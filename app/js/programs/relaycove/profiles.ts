/**
 * Supplies the answers that `whoisNick` in the client prints for known nicks. `entry` turns
 * positional strings into a profile, and the record maps each nick to one.
 */
interface WhoisProfile {
  host: string;
  info: string;
  channels: string;
  server: string;
}

/**
 * The order is host, info, channels, server; a profile without the last one gets the Moscow
 * server. The client puts `~` before the host and brackets around the info, so neither belongs in
 * these strings.
 */
const entry = (host: string, info: string, channels: string, server = 'moscow.birchnet.nom'): WhoisProfile => ({
  host,
  info,
  channels,
  server,
});

/**
 * Keys are written without `@` or `+`, because the client strips the sign before it searches. It
 * compares in lower case and takes the first match, so two keys that differ only in case would
 * leave the second unreachable. A nick that is absent here still gets an answer, which the client
 * makes up from the nick itself.
 */
export const whoisProfiles: Record<string, WhoisProfile> = {
  Lexx_Kestrix: entry('lexx@kestrix-lab.firm', 'Не ламер с 1993 года. Вопросы по пятницам', '#orvane @#help'),
  SysOp_98: entry(
    'root@birchnet.nom',
    'Я всё вижу, но мне всё равно',
    '@#orvane @#demoscene @#ru.quipstack',
    'core.birchnet.nom',
  ),
  ChanServ: entry('services@birchnet.nom', 'Робот. Обиды не принимаются', '@#everywhere', 'core.birchnet.nom'),
  TovlinBot: entry('tovlin@quipstack.rec', 'Бот анекдотов. 28 штук и одна грустная история', '@#ru.quipstack'),
  DemoScener_98: entry('demo@solderhall.rec', '64 килобайта хватит всем', '#demoscene', 'piter.birchnet.nom'),
  TrackerFan_RU: entry('tracker@tunepost.arts', 'Четыре канала, три аккорда, один сосед', '#demoscene'),
  Pixel_Ded: entry('ded@solderhall.rec', 'Рисовал на перфокартах. Дырочками', '#demoscene'),
  BOBR: entry('bobr@brennhold-club.rec', 'Стена', '@#brennhold'),
  Mishka: entry('mishka@dialup-12.mail98.nom', 'Ищу отвёртку, крестовую, с буквой М', '#brennhold #ru.quipstack'),
  Senya: entry('senya@dialup-31.mail98.nom', 'до 21:00', '#brennhold'),
  Senyas_Mama: entry('kuhnya@dialup-31.mail98.nom', 'Левый мост, тёплые носки', '#brennhold'),
  galina: entry('galina@echomoss.rec', 'Чайник со свистком', '#noch', 'kaluga.birchnet.nom'),
  stas: entry('stas@echomoss.rec', 'не сплю (спит)', '#noch', 'tula.birchnet.nom'),
  owlya: entry('owl@dialup-03.mail98.nom', 'сова', '#noch'),
  tihaya: entry('1.1.2.3.5.8', 'слышу', '#noch', '...'),
  Natasha_17: entry('sergey@podolsk-dialup.nom', 'Сергей. Он хороший, не обижайте', '#orvane #ru.quipstack'),
  Pessimist: entry('vsyo@ploho.nom', 'Этот текст тоже никто не прочтёт', '#ru.quipstack'),
  Lampochka: entry('svet@dialup-60.mail98.nom', 'Перегораю на работе, зато ярко', '#ru.quipstack'),
  Walt: entry('walt@porch.brennhold.nom', 'Ears good, knees bad', '@#porch', 'brennhold.birchnet.nom'),
  Dolores: entry('kitchen@porch.brennhold.nom', 'There is soup', '#porch', 'brennhold.birchnet.nom'),
  Pixie_Ann: entry('ann@school-lab.brennhold.nom', 'grounded until friday', '#porch', 'brennhold.birchnet.nom'),
  Chainik_007: entry('agent@dialup-07.mail98.nom', 'Где находится клавиша Any?', '#orvane'),
};
