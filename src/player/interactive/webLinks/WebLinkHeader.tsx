import { useRef } from 'react';
import { CurrentLanguage } from '../../../core/languages/CurrentLanguage';
import { ApplicationSettingsHelper } from '../../../core/settings/ApplicationSettingsHelper';
import { ImageAssets } from '../../../core/theme/ImageAssets';
import type { ModalBoxHandle } from '../../../ui/dialogs/AppModalBox';
import { ActivityHeader } from '../../frame/ActivityHeader';
import { ActivityOptionSheet } from '../../frame/ActivityOptionSheet';
import type { WebLinkProps } from './useWebLink';

interface WebLinkHeaderProps {
  link: WebLinkProps;
  isShown: boolean;
  isComplete: boolean;
  /** Left out, the header has no options button. */
  onComplete?: () => void;
}

export function WebLinkHeader({ link, isShown, isComplete, onComplete }: WebLinkHeaderProps) {
  const sheet = useRef<ModalBoxHandle>(null);
  const canMark = ApplicationSettingsHelper.canUserMarkWebLinkCompletion && !isComplete && onComplete;
  return (
    <>
      <ActivityHeader
        activityName={link.details.name}
        show={isShown}
        onBack={() => link.leaving.leave(link.onBack)}
        canShowOptions={Boolean(canMark)}
        onOptions={() => sheet.current?.open()}
        canShowTranslate={Boolean(link.onTranslate)}
        onTranslate={link.onTranslate}
        activeLanguage={link.language}
      />
      {canMark && (
        <ActivityOptionSheet
          forwardedRef={sheet}
          icon={ImageAssets.tickSVG}
          label={CurrentLanguage.Language.activity.markAsComplete}
          onPress={onComplete}
          testID="web-link-complete"
        />
      )}
    </>
  );
}
