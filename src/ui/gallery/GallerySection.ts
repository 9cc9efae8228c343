import type { ComponentType } from 'react';

/** One family of controls in all its states. */
export interface GallerySection {
  title: string;
  Content: ComponentType;
}
