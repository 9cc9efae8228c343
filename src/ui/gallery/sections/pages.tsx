import { View } from 'react-native';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { SvgAssets } from '../../../core/theme/SvgAssets';
import { AppEmptyDataView } from '../../EmptyDataView';
import { HtmlView } from '../../HtmlView';
import { WebPage } from '../../WebPage';
import type { GallerySection } from '../GallerySection';

const picture =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAIAAAABCAIAAAB7QOjdAAAADUlEQVR42mPgK28AIgAGRgILXczeJgAAAABJRU5ErkJggg==';

const html = `
<h2>Working <em>safely</em></h2>
<p>Water is H<sub>2</sub>O, and 3<sup>2</sup> is <b>nine</b>. <span style="color: #b3261e">Mind the step</span>,
  <mark>wear gloves</mark> and read <a href="https://example.com">the whole guide</a>.</p>
<ul><li>Check the valves<ul><li>left</li><li>right</li></ul></li><li>Call <a href="tel:112">112</a></li></ul>
<ol type="a"><li>First</li><li>Second</li></ol>
<blockquote>Whoever asks, learns.</blockquote>
<table><tr><th>Pressure</th><th>Colour</th></tr><tr><td>Low</td><td>Green</td></tr><tr><td>High</td><td>Red</td></tr></table>
<p style="text-align: center"><img src="${picture}" width="160" alt="A blue field"></p>
<pre>npm start
  npm test</pre>`;

function Html() {
  return (
    <>
      <HtmlView html={html} />
      <HtmlView html={html} numberOfLines={3} textStyle={{ fontSize: 12 }} />
    </>
  );
}

export const htmlTexts: GallerySection = { title: 'HTML', Content: Html };

const nothing = () => {};

function EmptyViews() {
  const size = { width: 150, height: 150 };
  return (
    <>
      <AppEmptyDataView />
      <AppEmptyDataView
        isSVG
        icon={SvgAssets.searchEmptyVIEW}
        {...size}
        text="No results found"
        descriptionText="Try another word."
      />
      <AppEmptyDataView fontIcon icon={ImageAssets.calendarView} size={60} text="No sessions today" />
      <AppEmptyDataView showRetryButton icon={SvgAssets.pugVIEW} {...size} onPressRetryButton={nothing} />
      <View style={{ height: 320 }}>
        <WebPage url={window.location.origin.concat('/web/articles/news')} />
      </View>
    </>
  );
}

export const emptyViews: GallerySection = {
  title: 'Empty and failed views, a web page',
  Content: EmptyViews,
};
