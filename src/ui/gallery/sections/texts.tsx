import { AppText, TextType } from '../../AppText';
import type { GallerySection } from '../GallerySection';

function Texts() {
  return (
    <>
      {Object.values(TextType).map((type) => (
        <AppText key={type} type={type}>{`${type}: learning is a habit`}</AppText>
      ))}
      <AppText linkify>
        {'Links: https://example.com/a?b=c, and www.example.com.\nA line of its own.\n\nA paragraph.'}
      </AppText>
    </>
  );
}

export const texts: GallerySection = { title: 'Texts', Content: Texts };
