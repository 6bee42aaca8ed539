/*
 * Runs an English-language board: a greeting, then a menu loop over a log, advice, a guessing game
 * and talk. serve owns the guest record and saves it once the name is known and again after each
 * round of the menu. guessFrequency and talk get only the call and store nothing. narrowed works
 * out the range that the game shows in its prompt.
 */
import type { Call, Station } from '../session.ts';

const log = [
  "Nov 2. Picked up Moscow at quarter to four our evening. Somebody's kettle. Clear as a bell.",
  'Nov 9. Snow. The mast sings in G. Dolores says flat, I say it is the mast that is right.',
  'Nov 17. A young fellow called by mistake and stayed an hour. Wrong numbers are the best kind.',
  'Dec 3. Heard three short knocks where there should be nothing. Knocked back. Slept well.',
  'Dec 24. Everybody on the air at once, saying the same thing in nine languages. Turned the lamp off and listened.',
  'Jan 1. The year changed and the noise did not. Good noise. Forty years now.',
];
const advice = [
  'Solder with a hot iron and a cool head. People get those two the wrong way round.',
  'If you cannot hear him, stop calling for a minute. He may be calling too.',
  'A long wire is good, a high wire is better, a friend with a ladder is best.',
  'Never fix a thing that hums in tune.',
];

/**
 * Both ends are included: either may still be the answer.
 */
interface Guess {
  low: number;
  high: number;
}
/** What is left after somebody has been told "higher" or "lower". */
const narrowed = ({ low, high }: Guess, guess: number, wanted: number): Guess =>
  guess < wanted ? { low: Math.max(low, guess + 1), high } : { low, high: Math.min(high, guess - 1) };

/** Walt's board in Brennhold, for those who would rather read English. */
export const porch: Station = {
  id: 'porch',
  name: "Walt's Porch (English)",
  number: '814-555-0147',
  speed: 18,
  connect: 'CONNECT 14400 (overseas, hush)',
  async serve(call) {
    const guest = call.recall({ name: '', calls: 0, log: 0, advice: 0 });
    // Not stored until the name is known, so somebody who hangs up at the first question counts as
    // new next time.
    guest.calls++;
    call.screen.clear();
    await call.print(
      '|06      ______________________',
      "|06     /______________________\\     |14WALT'S PORCH",
      '|06      ||  |14[]|06     |07o   o|06   |14[]|06 ||       |07two chairs, one lamp, open all night',
      '|06      ||____________________||',
      '',
    );
    // A blank answer becomes 'friend', so the stored name is not empty and later calls skip the
    // question.
    if (!guest.name) guest.name = (await call.ask('|10Who is there? |15')).trim().slice(0, 20) || 'friend';
    call.remember(guest);
    const greeting = guest.calls === 1 ? 'Sit anywhere. That one rocks.' : 'Your chair is still warm.';
    // Bars are taken out of the name here because one would begin a colour code; the stored name
    // keeps them.
    await call.type(`Evening, ${guest.name.replaceAll('|', '')}. ${greeting}`, '|11Walt: |07');
    for (;;) {
      await call.print(
        '',
        '|151|07 The log  |152|07 Advice  |153|07 Guess the frequency  |154|07 Just talk  |150|07 Good night',
      );
      const choice = await call.choose('|10porch> |15', [
        ['1', 'Log'],
        ['2', 'Advice'],
        ['3', 'Guess'],
        ['4', 'Talk'],
        ['0', 'Good night'],
      ]);
      if (choice === '0') break;
      // log and advice grow without end and the remainder wraps them: the seventh reading of the
      // six entries gives 6 % 6, the first one.
      if (choice === '1') await call.print(`|07${log[guest.log++ % log.length]}`);
      if (choice === '2') await call.print(`|15${advice[guest.advice++ % advice.length]}`);
      if (choice === '3') await guessFrequency(call);
      if (choice === '4') await talk(call);
      call.remember(guest);
    }
    await call.type('Mind the step. 73.', '|11Walt: |07');
  },
};

async function guessFrequency(call: Call): Promise<void> {
  // Adds 0 to 40, so 1400 and 1440 can both come up. Five guesses that halve the range can settle
  // at most 31 of these 41 numbers, so even perfect play may miss.
  const wanted = 1400 + Math.floor(call.random() * 41);
  let range: Guess = { low: 1400, high: 1440 };
  await call.print('|07I am listening somewhere between 1400 and 1440. Find me in five turns of the knob.');
  for (let turn = 1; turn <= 5; turn++) {
    // parseInt reads the leading digits and drops the rest: '1420 kHz' is taken as 1420.
    const guess = Number.parseInt(await call.ask(`|10${range.low}-${range.high}, turn ${turn}: |15`), 10);
    if (guess === wanted) {
      await call.print(wanted === 1420 ? '|14There. Hear that? It counts.' : '|10There you are! Loud and clear.');
      return;
    }
    // Must stay apart from narrowed: NaN would end up in high and show in the next prompt. The
    // turn is spent all the same.
    if (Number.isNaN(guess)) await call.print('|08A number, please. The knob has numbers.');
    else {
      // With 1431 wanted, a guess of 1420 raises low to 1421. A later 1390 leaves it there, since
      // max and min never let the range widen.
      range = narrowed(range, guess, wanted);
      await call.print(guess < wanted ? '|07Higher.' : '|07Lower.');
    }
  }
  await call.print(`|07I was at ${wanted}. No matter. Searching is most of it.`);
}

async function talk(call: Call): Promise<void> {
  const answers = [
    'Is that so. Go on, I am only whittling.',
    'My wife says the same thing, in more words.',
    'I would have to sleep on that. At my age I sleep on everything.',
    'Good. Now tell it again slower, so the evening can hear.',
  ];
  for (let turn = 0; ; turn++) {
    const text = await call.ask('|15You: |07', [{ cmd: '', label: '[Enter] That is all' }]);
    if (!text.trim()) return;
    const isAsking = text.includes('?');
    // turn also advances on questions, so a question passes over one of the four answers: after
    // answers[0] and a question comes answers[2].
    await call.type(
      isAsking ? 'Could be. What does your window say?' : answers[turn % answers.length]!,
      '|11Walt: |07',
    );
  }
}
