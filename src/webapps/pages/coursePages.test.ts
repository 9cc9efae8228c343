import { expect, it } from 'vitest';
import { createCoursePages } from './coursePages';

const course = 'https://academy.test/learn/#/course/7';

it.each([
  ['only the course itself', ['https://academy.test/learn/#/course/7/2'], [false]],
  ['one page outside', ['https://video.test/1'], [false]],
  ['two pages outside', ['https://video.test/1', 'https://video.test/2'], [true, false]],
  ['the same page twice', ['https://video.test/1', 'https://video.test/1'], [false]],
  ['the way over the sign-in', ['https://video.test/1', 'https://sign-in.test/ACS.do'], [false]],
])('where Back leads after %s', (_, urls, expected) => {
  const pages = createCoursePages();
  for (const url of urls) pages.visit({ url, canGoBack: true }, course);
  expect(expected.map(() => pages.goBack())).toEqual(expected);
});

it('closes the screen from a page that cannot go back', () => {
  const pages = createCoursePages();
  for (const url of ['https://a.test', 'https://b.test']) pages.visit({ url, canGoBack: false }, course);
  expect(pages.goBack()).toBe(false);
});

it('knows the course again by the address that a phone gives it, so that Back doesn’t start it anew', () => {
  const pages = createCoursePages();
  for (const url of ['https://academy.test/start?to=%7B7%7D', 'https://academy.test/learn'])
    pages.visit({ url, canGoBack: true }, 'https://academy.test/start?to={7}');
  expect(pages.goBack()).toBe(false);
});
