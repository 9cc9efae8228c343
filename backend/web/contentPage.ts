import { webPage } from './webPage.ts';

const style = `<style>
  body { display: block; min-height: 0; padding: 0; background: #fff }
  main { max-width: 640px; margin: 0 auto; padding: 0 20px 24px }
  h1 { margin-top: 20px; font-size: 26px }
  main > h1:first-child { display: none }
  img { display: block; width: calc(100% + 40px); margin: 0 -20px; aspect-ratio: 16 / 9; object-fit: cover }
  article { margin: 16px 0 0; padding: 0; border-radius: 0; box-shadow: none; font-size: 17px; line-height: 1.6 }
  article p { margin: 0 0 16px }
  #facts { margin: 0; color: #5b6b71; font-size: 14px }
</style>`;

const content = `${style}
<img id="picture" alt="">
<h1 id="title" dir="auto"></h1>
<p id="facts"></p>
<article id="text" dir="auto"></article>`;

// The page sets innerHTML, which is safe here: the texts come from this server.
const script = `
const part = (id) => document.getElementById(id);
const tellHeight = () => tellApp({ type: 'korval_dimensions', height: Math.ceil(document.body.getBoundingClientRect().height) });
addEventListener('message', ({ data }) => {
  let message;
  try { message = JSON.parse(data) } catch { return }
  if (message.type !== 'korval_artifactsdata') return;
  const { title, moduleImageUrl, source, publishedOn, durationInSeconds, content_raw } = message.item;
  part('picture').src = moduleImageUrl;
  part('title').textContent = title;
  part('facts').textContent = [source, publishedOn, durationInSeconds].filter(Boolean).join('  ·  ');
  part('text').innerHTML = content_raw;
  tellHeight();
});
new ResizeObserver(tellHeight).observe(document.body);
tellApp({ type: 'korval_initArtifacts' });
`;

/** A page that shows the content item that the app hands over, and reports its height to the app. */
export const contentPage = webPage('', content, { script });
