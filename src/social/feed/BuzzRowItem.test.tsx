import { fireEvent, render, screen } from '@testing-library/react';
import { expect, it, vi } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { BuzzPostItem, type BuzzPostRecord } from '../../models/buzz/BuzzPostItem';
import { fakeNavigation } from '../../ui/gallery/fakeNavigation';
import { PageInView } from '../../ui/useInView';
import { BuzzFeedRow, type FeedActions } from './BuzzFeedRow';
import { BuzzRowItem } from './BuzzRowItem';

vi.mock('../../ui/WebPage', () => ({ WebPage: () => 'a web page' }));

const draw = (record: BuzzPostRecord) =>
  render(<BuzzRowItem rowData={new BuzzPostItem(record)} navigation={fakeNavigation()} />).container;

it('draws a post whose shared item has no texts where they belong', () => {
  signInWith({}, { userId: 7 });
  const contextMeta = { title: { a: 1 }, description: [{}], thumbnail: { uri: 5 } };
  const buzzPostMetaData = JSON.stringify({ actionContext: 1, contextId: 3, contextMeta });
  expect(draw({ buzzPostContent: 'Look at this', buzzPostMetaData }).textContent).toContain('Look at this');
});

it.each([
  ['width="1" height="5000"', 1 / 4],
  ['width="400" height="300"', 4 / 3],
  ['', 16 / 9],
])('a page within a post leaves the other posts in reach: %s', (size, ratio) => {
  signInWith({}, { userId: 7 });
  const page = draw({ buzzPostContent: `<p>Look</p><iframe src="https://x.test/a" ${size}></iframe>` });
  const boxes = [...page.querySelectorAll<HTMLElement>('*')].map(({ style }) =>
    Number.parseFloat(style.aspectRatio),
  );
  expect(boxes.find(Number.isFinite)).toBeCloseTo(ratio, 5);
});

it.each([
  ['<p>An iframe is a page</p>', 0],
  ['<p>Look</p><iframe src="/relative"></iframe>', 0],
  ['<p>Look</p><iframe src="https://x.test/a"></iframe>', 1],
])('only a page that is drawn has a spinner: %s', (buzzPostContent, spinners) => {
  signInWith({}, { userId: 7 });
  draw({ buzzPostContent });
  expect(screen.queryAllByRole('progressbar')).toHaveLength(spinners);
});

it.each([
  [5, 5, 0],
  [6, 0, 6],
])('of %s pages in a post, %s load at once, and %s are links', (count, pages, links) => {
  signInWith({}, { userId: 7 });
  const frame = '<iframe src="https://x.test/a" title="A page"></iframe>';
  draw({ buzzPostContent: `<p>Look</p><ul><li>${frame}</li></ul>${frame.repeat(count - 1)}` });
  expect(screen.queryAllByText('a web page')).toHaveLength(pages);
  expect(screen.queryAllByRole('link', { name: 'A page' })).toHaveLength(links);
  expect(screen.queryAllByRole('progressbar')).toHaveLength(pages > 0 ? 1 : 0);
});

it('a plain post keeps its lines if the server writes its "&" as HTML, and a shared item shows no tags', () => {
  signInWith({}, { userId: 7 });
  const contextMeta = { title: 'Blades', description: '<p style="color: red">For all</p>' };
  const buzzPostMetaData = JSON.stringify({ actionContext: 2, contextId: 3, contextMeta });
  draw({ buzzPostContent: 'R&amp;D\nhas moved', buzzPostMetaData });
  expect(screen.getByText(/^R&D/).textContent).toBe('R&D\nhas moved');
  expect(screen.getByText('For all')).toBeTruthy();
});

it('in browsers, a page within a post is gone while something covers it, as it could take what people type', () => {
  signInWith({}, { userId: 7 });
  const rowData = new BuzzPostItem({
    buzzPostContent: '<p>Look</p><iframe src="https://x.test/a"></iframe>',
  });
  const post = (isInView: boolean) => (
    <PageInView value={isInView}>
      <BuzzRowItem rowData={rowData} navigation={fakeNavigation()} />
    </PageInView>
  );
  const { rerender } = render(post(true));
  expect(screen.getByText('a web page')).toBeTruthy();
  rerender(post(false));
  expect(screen.queryByText('a web page')).toBeNull();
});

it.each([
  [false, 1],
  [true, 0],
])('opens a post unless it is being deleted: %s', (isDeleting, openings) => {
  signInWith({}, { userId: 7 });
  const open = vi.fn();
  const post = new BuzzPostItem({ buzzPostId: 3, createdBy: 7, buzzPostContent: 'Look' });
  const actions = { open } as Partial<FeedActions> as FeedActions;
  const rest = {
    isDeleting,
    isInBuzzList: false,
    isBuzzTooltipDisplayed: true,
    navigation: fakeNavigation(),
  };
  render(<BuzzFeedRow post={post} actions={actions} {...rest} />);
  fireEvent.click(screen.getByText('Look'));
  expect(open).toHaveBeenCalledTimes(openings);
});
