import { LocalesHelper } from '../../core/languages/LocalesHelper';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import type { SvgAsset } from '../../core/theme/SvgAssets';
import { G, Svg } from '../svg';
import { artwork } from './artwork';
import type { PictureProps } from './PictureProps';
import { Scene } from './Scene';
import { SmallPictureView } from './SmallPictureView';
import { type SceneDrawing, scenes } from './scenes';
import { type SmallPicture, smallPictures } from './smallPictures';

const small: { [Name in SvgAsset]?: SmallPicture } = smallPictures;
const large: { [Name in SvgAsset]?: SceneDrawing } = scenes;

interface IllustrationProps extends Partial<PictureProps> {
  name: SvgAsset;
}

/** A vector picture that is not among `drawnIcons`. It has its own size unless another is given. */
export function Illustration({ name, ...props }: IllustrationProps) {
  const art = artwork[name];
  const picture = small[name] ?? small.emptyRecommendation!;
  const scene = large[name];
  const [width, height] = (art ?? scene ?? picture).size;
  const sized = { ...props, width: props.width ?? width, height: props.height ?? height };
  const smallPicture = <SmallPictureView picture={picture} {...sized} />;
  if (scene) return <Scene key={name} scene={scene} fallback={smallPicture} {...sized} />;
  if (!art) return smallPicture;
  const { fill, stroke, ...rest } = sized;
  const drawing = art.draw(CurrentTheme.Theme, fill, stroke);
  return (
    <Svg
      viewBox={`0 0 ${width} ${height}`}
      preserveAspectRatio={art.isStretched ? 'none' : undefined}
      {...rest}
    >
      {art.isDirected && LocalesHelper.isRTL() ? (
        <G transform={`translate(${width} 0) scale(-1 1)`}>{drawing}</G>
      ) : (
        drawing
      )}
    </Svg>
  );
}
