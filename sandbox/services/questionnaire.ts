/*
 * Plays the check on the origin of a user's money, from the question list to the finished review.
 * A command puts an account into a state; answers are taken only while they are required, and move
 * it to reviewing and later to complete. Documents take a separate way: the user first asks for an
 * address by hash and type, then puts the file there. The names of files put there are remembered,
 * so a second request can tell that the file has arrived.
 */
import { IDENTITY_PATHS, QUESTIONNAIRE_PATHS, QUESTIONNAIRE_STATES } from '@/lib/account/wireIdentity';
import { servicePath } from '@/lib/common/wireHosts';
import type { Account } from '../accounts';
import { textField, UnfitField } from '../fields';
import { Refusal, type Service } from '../service';

const REVIEW_MS = 30_000;
const NOT_DUE = -3501;
const ANSWER_MISSING = -3502;
const UPLOAD_TYPES = ['image/png', 'image/jpeg', 'application/pdf'];

/**
 * Derives each key from its label: lower case, with every run of other characters as one
 * underscore. "Up to $50,000" becomes "up_to_50_000". Changing a label therefore changes the key
 * that answers carry.
 */
const choices = (...values: string[]) =>
  values.map((value) => ({ key: value.toLowerCase().replace(/\W+/g, '_'), value }));

const QUESTIONS = [
  {
    type: 'radio',
    question: { key: 'source', value: 'Where does <b>most of your money</b> come from?' },
    options: choices('Salary', 'Savings', 'A business of my own', 'Investments', 'An inheritance'),
    required: true,
  },
  {
    type: 'dropDownRadio',
    question: { key: 'income', value: 'How much do you earn in a year?' },
    options: choices('Up to $50,000', '$50,000 to $200,000', 'More than $200,000'),
    required: true,
  },
  {
    type: 'check',
    question: { key: 'purpose', value: 'What do you use your account for?' },
    options: choices('Trading', 'Long-term investment', 'Payments'),
    required: true,
  },
  { type: 'text', question: { key: 'occupation', value: 'What is your occupation?' }, required: true },
  { type: 'attachment', question: { key: 'proof', value: 'Do you have a proof of your income?' }, required: false },
];

/** Answers of users about the origin of their money before they withdraw, and the documents that they add. */
export const questionnaire: Service = (routes, exchange) => {
  const wallet = servicePath('walletApiHost');
  const access = { tokens: 'access' } as const;
  // Holds only accounts whose state was set; the others read as notRequired.
  const states = new WeakMap<Account, (typeof QUESTIONNAIRE_STATES)[number]>();
  const uploads = new Set<string>();
  exchange.onReset(() => uploads.clear());

  routes.get(wallet + QUESTIONNAIRE_PATHS.status, ({ account }) => states.get(account) ?? 'notRequired', access);
  routes.get(wallet + QUESTIONNAIRE_PATHS.questions, () => QUESTIONS, access);
  routes.post(
    wallet + QUESTIONNAIRE_PATHS.answers,
    ({ account, body }) => {
      if (states.get(account) !== 'required') throw new Refusal(NOT_DUE, 'No answers are wanted');
      // Answers that aren't a list count as none, so the first required question is then reported
      // as missing.
      const answers = Array.isArray(body.questionnaire) ? body.questionnaire : [];
      // The text "[]" is an empty selection in JSON and counts as no answer, even though the key
      // is there.
      const isAnswered = (key: string) => answers.some((answer) => answer?.key === key && answer.value !== '[]');
      // Optional questions, such as the proof of income, never hold the user up.
      const missing = QUESTIONS.find(({ question, required }) => required && !isAnswered(question.key));
      if (missing) throw new Refusal(ANSWER_MISSING, `There is no answer to "${missing.question.key}"`);
      states.set(account, 'reviewing');
      // The review lasts 30 seconds on the exchange's clock, so moving that clock can shorten the
      // wait.
      exchange.clock.after(REVIEW_MS, () => {
        // The state is looked at again because a command may have changed it during the review;
        // such a change must not be overwritten.
        if (states.get(account) === 'reviewing') states.set(account, 'complete');
      });
      return {};
    },
    access,
  );

  exchange.command('questionnaire', (body) => {
    const status = QUESTIONNAIRE_STATES.find((word) => word === body.status);
    if (!status) throw new UnfitField('status', QUESTIONNAIRE_STATES.join(', '));
    states.set(exchange.accountFor(body), status);
    return { status };
  });

  const place = '/uploads';
  routes.post(
    servicePath('accountServiceHost') + IDENTITY_PATHS.upload,
    ({ body, headers }) => {
      const type = UPLOAD_TYPES.find((each) => each === body.content_type);
      if (!type) throw new UnfitField('content_type', UPLOAD_TYPES.join(', '));
      // Hash and subtype form the name: hash "ab12" with image/jpeg gives "ab12.jpeg". The same
      // content and type thus lead to the same name.
      const filename = `${textField(body, 'file_hash')}.${type.split('/').at(-1)}`;
      // The address repeats the host of the request, so the file comes back to the server that the
      // caller has already reached.
      return { uploaded: uploads.has(filename), filename, url: `http://${headers.host}${place}/${filename}` };
    },
    access,
  );
  // The files go straight to a store that doesn't wrap its answers in an envelope. Nobody here reads the files.
  routes.put(
    `${place}/:file`,
    ({ params }) => {
      // Only the name is kept, in the same form that the upload route looks up.
      uploads.add(params.file ?? '');
      return {};
    },
    { plain: true },
  );
};
