/*
 * Asks about money in three forms: with fixed facts, with a price that keeps moving, and with an
 * agreement and a refusal at first. A press on an AnswerButton hands the question to confirmMoney,
 * and what its promise resolves to goes to report. The send functions here just wait, toast and
 * answer true or false, so no money moves.
 */
import { useEffect, useState } from 'react';
import { useHandedOn } from '@/lib/common/streamHooks';
import { toast } from '@/ui/overlays/toast';
import { confirmMoney, type MoneyQuestion } from '@/ui/sheets/confirmMoney';
import { AnswerButton } from '../AnswerButton';
import type { GalleryEntry } from '../entry';

const answerAfter = (time: number) => new Promise((answer) => setTimeout(answer, time));

const startBot: MoneyQuestion = {
  title: 'Start this bot?',
  leaves: '1,000 USDT',
  facts: [
    { name: 'pair', title: 'Pair', value: 'BTC/USDT' },
    { name: 'range', title: 'Price range', value: '58,000 - 72,000 USDT' },
  ],
  notes: ['The bot buys BTC for about half of it at once.'],
  warnings: ['If the price leaves the range, the bot waits, and you can lose money.'],
  links: [{ name: 'range', text: 'Change the range', open: () => toast('Another sheet') }],
  action: 'Start bot',
  send: async () => {
    await answerAfter(1000);
    return true;
  },
};

/**
 * The fact and send share one captured price: a question built at 64,003 also toasts 64,003, even
 * if the price has moved on since.
 */
const conversionAt = (price: number): MoneyQuestion => ({
  title: 'Convert to USDT?',
  leaves: '1 BTC',
  facts: [{ name: 'get', title: 'You get', value: `${price} USDT` }],
  action: 'Convert',
  send: async () => {
    toast(`Converted at ${price}`);
    return true;
  },
});

function Conversion() {
  const [price, setPrice] = useState(64_000);
  const live = useHandedOn(price);
  // The effect runs once, so the timer must count from the value React passes in. With price
  // itself it would stop at 64,001. Five ticks a second turn 64,000 into 64,005.
  useEffect(() => {
    const timer = setInterval(() => setPrice((before) => before + 1), 200);
    return () => clearInterval(timer);
  }, []);
  return <AnswerButton onPress={(report) => void confirmMoney(conversionAt, live).then(report)} />;
}

/**
 * Stands in the module, so the count outlives a sheet. The first send makes it 1, which is odd: a
 * toast and false. The second makes it 2 and answers true.
 */
let tries = 0;
const withdraw: MoneyQuestion = {
  title: 'Withdraw this?',
  leaves: '0.5 ETH',
  facts: [{ name: 'to', title: 'To', value: '0x71C7656EC7ab88b098defB751B7401B5f6d8976F' }],
  warnings: ['Coins that are sent to a wrong address are lost.'],
  agreement: 'I have checked the address',
  action: 'Withdraw',
  send: async () => {
    await answerAfter(300);
    tries += 1;
    if (tries % 2) toast('That didn’t work. Please try again.');
    return tries % 2 === 0;
  },
};

const asks = (question: MoneyQuestion) => () => (
  <AnswerButton onPress={(report) => void confirmMoney(question).then(report)} />
);

export const entry: GalleryEntry = {
  name: 'confirmMoney',
  from: '@/ui/sheets/confirmMoney',
  use: 'The one question before money moves. Answers, once it has closed, whether the money was sent.',
  states: [
    { title: 'what leaves, what happens, what can go wrong', render: asks(startBot) },
    { title: 'a live price', render: Conversion },
    { title: 'to be agreed to, and refused at first', render: asks(withdraw) },
  ],
};
