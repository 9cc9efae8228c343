import { ImageAssets } from '../core/theme/ImageAssets';
import { type BackRule, callThen, goHome, pop, screenBack } from '../shell/navigation/headers/backRules';
import { ShareIcon } from '../shell/navigation/headers/ShareIcon';
import { stackHeader } from '../shell/navigation/headers/stackHeader';

/**
 * Going back from a module's page. If it was opened from the skills' flip cards, that closes the cards, too.
 */
export const leaveModule: BackRule = callThen('onModuleItemClose', (props) => {
  const { isDeepLinking, isFromFlip } = props.route.params ?? {};
  if (isDeepLinking) goHome(props);
  else if (isFromFlip) screenBack('toSkillInfo')(props);
  else pop(props);
});

export const moduleDetailsHeader = stackHeader({
  text: ({ terms }) => terms.module,
  back: leaveModule,
  right: (props) => <ShareIcon {...props} icon={ImageAssets.share} isDirected />,
});
