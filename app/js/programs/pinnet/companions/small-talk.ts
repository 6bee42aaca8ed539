/*
 * Entertains the user with random tips, small tricks and a quiz, in balloons whose options call
 * the next step. A round is drawn and reset at the start; then question and answer alternate until
 * the index runs past the last question and the result is shown. The round, the index and the
 * score are shared by these steps. The best score and the mark of a first perfect round outlive it
 * in storage.
 */
import { pick, shuffled } from '#lib/random.ts';
import { readStored, writeStored } from '#lib/stored.ts';
import { appPinnet } from '../pinnet.ts';
import { type QuizQuestion, quizQuestions } from '../small-talk/questions.ts';
import { tips } from '../small-talk/tips.ts';

const storageKey = 'orvane_pinnet_quiz';
/**
 * Labels go by position after shuffling, and there are enough for four options.
 */
const letters = ['A', 'B', 'C', 'D'];

/** What the assistant can do to pass the time: tips, tricks and a quiz. */
class PinnetSmallTalk {
  quizRoundSize = 7;
  quizRound: readonly QuizQuestion[] = [];
  currentQuizIndex = 0;
  quizScore = 0;
  quizHighScore: number;
  quizAced: boolean;

  constructor() {
    const { best, aced } = readStored(storageKey, { best: 0, aced: false });
    this.quizHighScore = best;
    this.quizAced = aced;
  }

  greet(): void {
    appPinnet.speak('Привет! Я ваш помощник Pinnet. Чем я могу помочь вам в Orvane?', [
      { text: '• Расскажи что-нибудь интересное', action: () => this.sayRandomTip() },
      { text: '• Сыграть в Ретро-Викторину 1998', action: () => this.startQuiz() },
      { text: '• Покажи фокус!', action: () => this.showRandomTrick() },
    ]);
  }

  sayRandomTip(): void {
    appPinnet.speak(pick(Math.random, tips), [
      { text: '• Спасибо, Pinnet!', action: () => window.pinnetTalk?.adjustAffinity(1) },
      { text: '• Еще один совет', action: () => this.sayRandomTip() },
      { text: '• Ретро-Викторина 1998', action: () => this.startQuiz() },
    ]);
  }

  showRandomTrick(): void {
    // The chosen trick is called without its object, which is why the tricks are arrow functions:
    // ordinary methods would lose `this` here.
    pick(Math.random, [this.trickWithGlasses, this.trickWithGlass, this.trickWithCoffee])();
  }

  private readonly trickWithGlasses = (): void => {
    // The glasses go on before the question, so leaving the balloon unanswered keeps them on.
    appPinnet.setGlasses(true);
    appPinnet.speak(
      'Смотрите, какие у меня крутые 8-битные очки! Стиль 1998 года.',
      [
        { text: '• Круто, оставь навсегда!', action: () => appPinnet.setGlasses(true) },
        { text: '• Сними очки', action: () => appPinnet.setGlasses(false) },
      ],
      '🕶️',
    );
  };

  private readonly trickWithGlass = (): void => {
    appPinnet.tapScreen();
    appPinnet.speak('Тук-тук! Проверка герметичности кинескопа монитора завершена успешно!', [], '🔨');
  };

  private readonly trickWithCoffee = (): void => {
    appPinnet.drinkCoffee();
    appPinnet.speak('Минутка релаксации: чашка свежесваренного байтового кофе.', [], '☕');
  };

  // ── The quiz ──

  shuffled<T>(list: readonly T[]): T[] {
    return shuffled(Math.random, list);
  }

  startQuiz(): void {
    // Shuffling first and cutting afterwards means that no entry of the list is drawn twice in a
    // round. If the list is shorter than the round, the round is shorter too.
    this.quizRound = this.shuffled(quizQuestions).slice(0, this.quizRoundSize);
    this.currentQuizIndex = 0;
    // Reset here as well as the index, so that points from an abandoned round do not count.
    this.quizScore = 0;
    this.renderQuizQuestion();
  }

  renderQuizQuestion(): void {
    // If no round has been drawn, the full list serves in its own order.
    const round = this.quizRound.length ? this.quizRound : quizQuestions;
    const question = round[this.currentQuizIndex];
    // The end is recognised by the missing question: after seven questions the index is 7, and
    // nothing stands there.
    if (!question) {
      this.finishQuiz();
      return;
    }
    const options = this.shuffled(question.options).map(({ text, correct }, index) => ({
      text: `<span class="pinnet-quiz-badge">[${letters[index]}]</span> ${text}`,
      // Whether an option is right travels with it through the shuffle, so its letter has no
      // bearing on the result.
      action: () => this.handleQuizAnswer(correct, question),
    }));
    const head = `<strong>Ретро-Викторина 1998</strong> · вопрос ${this.currentQuizIndex + 1} из ${round.length}<br>`;
    appPinnet.speak(head + question.q, options, '❓', 0, { anim: 'think' });
  }

  handleQuizAnswer(correct: boolean, { winText, failText }: QuizQuestion): void {
    // The index moves on only at the click, so the explanation stays until the user has read it.
    const next = () => {
      this.currentQuizIndex++;
      this.renderQuizQuestion();
    };
    if (correct) {
      this.quizScore++;
      window.soundSys?.playDing();
      appPinnet.speak(
        `🎉 <strong>Правильно!</strong><br>${winText}`,
        [{ text: '• Следующий вопрос ▶', action: next }],
        '✨',
        0,
      );
    } else {
      window.soundSys?.playError();
      appPinnet.speak(
        `❌ <strong>Ошибочка!</strong><br>${failText}`,
        [{ text: '• Продолжить дальше ▶', action: next }],
        '💡',
        0,
      );
    }
  }

  finishQuiz(): void {
    // The same fallback as when asking, so that the result is measured against the questions
    // really put.
    const size = this.quizRound.length || quizQuestions.length;
    const score = this.quizScore;
    // Record and first perfect round must be settled before the next lines update the stored
    // values. With a best of 5 and a score of 6 this is a record; after the update it would
    // compare 6 with 6 and see none.
    const isRecord = score > this.quizHighScore;
    const isFirstAce = score === size && !this.quizAced;
    this.quizHighScore = Math.max(this.quizHighScore, score);
    // Once true, it stays true, so the prize is announced a single time.
    this.quizAced ||= score === size;
    writeStored(storageKey, { best: this.quizHighScore, aced: this.quizAced });
    const result = `<strong>Викторина окончена!</strong><br>Ваш счёт: ${score} из ${size}. `;
    const again = { text: '• Ещё раунд', action: () => this.startQuiz() };
    const thanks = { text: '• Хватит на сегодня' };
    // A perfect round ends in this branch, so the remark about a new record below is for imperfect
    // ones.
    if (score === size) {
      window.pinnetTalk?.adjustAffinity(1);
      const wardrobe = { text: '▶ Забрать шапочку магистра', action: () => appPinnet.openWardrobeSite() };
      const prize = isFirstAce
        ? 'Ни одной ошибки! В моём гардеробе открылась шапочка магистра.'
        : 'Снова без единой ошибки. Вы уверены, что вы не 1998 год?';
      appPinnet.speak(result + prize, [...(isFirstAce ? [wardrobe] : []), again, thanks], '🏆', 0, {
        anim: 'congratulate',
      });
      appPinnet.sound('playPinnetVictory');
      return;
    }
    // A record goes before the other remarks. Otherwise half the points decide: of 7 questions, 4
    // right give 8 >= 7 and praise, 3 give 6 and consolation.
    const comment = isRecord
      ? 'Новый личный рекорд! Я записал его ручкой.'
      : score * 2 >= size
        ? 'Крепкий результат. Как скрепка.'
        : 'Зато сколько нового вы узнали! Я вам даже завидую.';
    // The picture depends on the half alone, so a record of 3 out of 7 still gets the plain smile.
    appPinnet.speak(result + comment, [again, thanks], score * 2 >= size ? '⭐' : '😊', 0);
  }
}

export const pinnetSmallTalk = new PinnetSmallTalk();

declare global {
  interface Window {
    pinnetSmallTalk?: PinnetSmallTalk;
  }
}
window.pinnetSmallTalk = pinnetSmallTalk;
