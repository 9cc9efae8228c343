import { expect, it } from 'vitest';
import { describeFailure } from './describeFailure';

const failureOf = (run: () => void) => {
  try {
    run();
  } catch (error) {
    return error;
  }
};

it.each([
  [
    'a quoted reply',
    failureOf(() => JSON.parse('Anna "x"')),
    'SyntaxError: Unexpected token … is not valid JSON',
  ],
  [
    'a quotation with an apostrophe',
    new Error("Can't parse 'Anna's answer' here"),
    "Error: Can't parse … here",
  ],
  [
    'a file that an iPhone names',
    new Error('The file “Anna.pdf” couldn’t be opened.'),
    'Error: The file … couldn’t be opened.',
  ],
  ['a quotation without an end', new Error('Expected "Anna'), 'Error: Expected …'],
  ['a sign-in link', new TypeError('https://me:pw@a.test/auth/T0ken/?code=1 is no URL'), 'TypeError: …'],
  [
    'a path with spaces',
    new Error('Open failed: /docs/Anna Smith.pdf: no entry'),
    'Error: Open failed: …: no entry',
  ],
  [
    'an address in a text from Windows',
    new Error('No a.test/?code=1\r\nTry again'),
    'Error: No …\nTry again',
  ],
  ['a token', new Error(`Bad token ${'a1b2'.repeat(8)}`), 'Error: Bad token …'],
  [
    'a missing code file',
    new TypeError('Failed to fetch dynamically imported module: https://a.test/app/Quiz-x1.js'),
    'TypeError: Failed to fetch dynamically imported module: app/Quiz-x1.js',
  ],
  [
    'the code of a package',
    Object.assign(new Error('No'), { code: 'auth/too-late' }),
    'Error: No (auth/too-late)',
  ],
  [
    'a message in a live class',
    Object.assign(new Error('See status'), { status: { category: 'PNAccessDeniedCategory' } }),
    'Error: See status (PNAccessDeniedCategory)',
  ],
  ['a code to sign in with', Object.assign(new Error('No'), { code: 'M4f9' }), 'Error: No'],
  ['a failed request', { status: 500, statusText: 'Server Error', responseText: 'Anna' }, '500 Server Error'],
  ['anything else', { answer: 'Anna' }, 'An object'],
  ['nothing', undefined, 'undefined'],
])('tells of %s nothing personal', (_, failure, text) => {
  expect(describeFailure(failure).text).toBe(text);
});

it.each([
  [
    'Chrome',
    'Error: Anna, see https://a.test:81\n at 17:30\n    at f (https://a.test/app/home-x.js:2:34)\n    at https://a.test/auth/T0ken/?a=b:1:2',
    '    at f (app/home-x.js:2:34)\n    at …:1:2',
  ],
  [
    'Firefox',
    'f@https://a.test:81/app/home-x.js:2:34\n@https://a.test/?code=5:1:2\n',
    'f@app/home-x.js:2:34\n@…:1:2',
  ],
  [
    'a phone',
    'Error: Anna\n    at f (address at index.android.bundle:1:234)\n    at apply (native)',
    '    at f (address at index.android.bundle:1:234)',
  ],
])('keeps only the calls of a stack from %s', (_, stack, calls) => {
  expect(describeFailure(Object.assign(new Error('Anna'), { stack })).calls).toBe(calls);
});
