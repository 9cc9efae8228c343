import { useRef } from 'react';
import { ScrollView, useWindowDimensions, View } from 'react-native';
import { CurrentLanguage } from '../../core/languages/CurrentLanguage';
import { AppStyleSheet } from '../../core/theme/AppStyleSheet';
import { CurrentTheme } from '../../core/theme/CurrentTheme';
import { ImageAssets } from '../../core/theme/ImageAssets';
import { AppText, TextType } from '../../ui/AppText';
import { AppModalBox, type ModalBoxHandle } from '../../ui/dialogs/AppModalBox';
import { BoxButton } from '../../ui/dialogs/BoxButton';
import { AppImage } from '../../ui/pictures/AppImage';
import { ReadMoreText } from '../../ui/ReadMoreText';
import { Touchable } from '../../ui/Touchable';
import { CreatorName, CreatorNumbers, FollowButton } from './CreatorParts';
import { CreatorsModuleList, type CreatorsModuleListHandle } from './CreatorsModuleList';
import type { CreatorDetails } from './requests';

interface CreatorProfileDetailsProps {
  creator: CreatorDetails;
  /** Called with newer details once they have loaded. */
  setCreatorDetails: (details: CreatorDetails) => void;
  /** Resolves once the server has replied. */
  followOnPress: (userId: number, isFollowing: boolean) => Promise<void>;
  isFollowInProgress: boolean;
  closeButtonOnPress: () => void;
  moduleOnPress: (moduleId: number) => void;
}

/** A creator's profile and modules. */
export function CreatorProfileDetails(props: CreatorProfileDetailsProps) {
  const { creator, followOnPress, isFollowInProgress, closeButtonOnPress, moduleOnPress } = props;
  const modules = useRef<CreatorsModuleListHandle>(null);
  const aboutMe = useRef<ModalBoxHandle>(null);
  const screen = useWindowDimensions();
  const { common, creatorEconomy } = CurrentLanguage.Language;

  const follow = async () => {
    await followOnPress(creator.userId, creator.isFollowing);
    modules.current?.refresh();
  };
  return (
    <View style={styles.profile}>
      <View style={styles.head}>
        <AppImage renderOnlyIcon source={ImageAssets.creatorEconomy} pictureStyles={styles.ground} />
        <View style={styles.line}>
          <CreatorName {...creator} />
          <Touchable
            onPress={closeButtonOnPress}
            accessibilityLabel={common.closeText}
            hitSlop={{ top: 8, bottom: 8, left: 8, right: 8 }}
            style={styles.close}
            testID="creator-close"
          >
            <AppText type={TextType.SBOLD} style={styles.closeText}>
              X
            </AppText>
          </Touchable>
        </View>
        <ReadMoreText
          text={creator.profileDescription || creatorEconomy.noDesc}
          numberOfLines={2}
          onReadMorePress={() => aboutMe.current?.open()}
        />
        <View style={styles.line}>
          <CreatorNumbers {...creator} />
          {!isFollowInProgress && <FollowButton isFollowing={creator.isFollowing} onPress={follow} />}
        </View>
      </View>
      <CreatorsModuleList
        ref={modules}
        userId={creator.userId}
        setCreatorDetails={props.setCreatorDetails}
        moduleOnPress={moduleOnPress}
      />
      <AppModalBox
        ref={aboutMe}
        backButtonClose
        backdropColor={CurrentTheme.Theme.BLACK}
        style={[styles.aboutMe, { height: screen.height / 2 }]}
      >
        <AppText type={TextType.LBOLD} accessibilityRole="header" style={styles.text}>
          {creatorEconomy.ABOUTME}
        </AppText>
        <ScrollView style={styles.story}>
          <AppText style={styles.text}>{creator.profileDescription}</AppText>
        </ScrollView>
        <View style={styles.foot}>
          <BoxButton title={common.closeText} onPress={() => aboutMe.current?.close()} />
        </View>
      </AppModalBox>
    </View>
  );
}

const { Theme } = CurrentTheme;

const styles = AppStyleSheet.create({
  profile: { flex: 1 },
  head: { gap: 12, padding: 16, overflow: 'hidden' },
  ground: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%', resizeMode: 'cover' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 10, minHeight: 36 },
  close: {
    width: 30,
    height: 30,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 15,
    backgroundColor: Theme.PRIMARYCOLOR,
  },
  closeText: { color: Theme.WHITE },
  aboutMe: { width: '85%', maxWidth: 500, gap: 12, padding: 20 },
  story: { flex: 1 },
  text: { color: Theme.TEXTCOLOR },
  foot: { flexDirection: 'row' },
});
