import { fileControls } from '../../media/gallerySection';
import { Gallery } from '../../ui/gallery/Gallery';

export const GalleryPage = () => <Gallery more={[fileControls]} />;
