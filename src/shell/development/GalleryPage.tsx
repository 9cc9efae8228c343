import { useEffect, useState } from 'react';
import { Gallery } from '../../ui/gallery/Gallery';
import type { GallerySection } from '../../ui/gallery/GallerySection';
import { registry } from '../registry';

export function GalleryPage() {
  const [more, setMore] = useState<GallerySection[]>([]);
  useEffect(() => {
    void Promise.all(registry.gallery().map((load) => load())).then(setMore);
  }, []);
  return <Gallery more={more} />;
}
