import { View } from 'react-native';
import { AppTag } from '../../ui/AppTag';
import { TextType } from '../../ui/AppText';
import { cardStyles } from './cardStyles';

/** The skill that a card counts for, and "+2" for further ones. Without a skill, its place stays empty. */
export const CardSkillTag = ({ name, others = 0 }: { name?: string | null; others?: number }) => (
  <View style={cardStyles.skill}>
    {name ? (
      <AppTag
        text={name}
        tailContent={others ? `+${others}` : ''}
        textType={TextType.XSMEDIUM}
        textStyle={cardStyles.skillText}
        ctrStyle={cardStyles.skillTag}
      />
    ) : null}
  </View>
);
