import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import { AppImage } from '../../../ui/pictures/AppImage';

/** Marks an answer as right or wrong for those who cannot tell its colours apart or don't see them. */
export function VerdictMark({ isRight, color }: { isRight: boolean; color: string }) {
  const { correct, wrong } = CurrentLanguage.Language.activity.quiz;
  return (
    <AppImage
      fontIcon
      renderOnlyIcon
      source={isRight ? ImageAssets.correctSVG : ImageAssets.wrongSVG}
      size={20}
      tintColor={color}
      accessibilityLabel={isRight ? correct : wrong}
    />
  );
}
