import { useNavigation, usePreventRemove } from '@react-navigation/native';
import { type ReactNode, useEffect, useState } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { signedInUserId } from '@/core/account/signedInUser';
import { useStr } from '@/core/i18n/useTranslators';
import type { Theme } from '@/core/theme/createThemeData';
import { useStyle } from '@/core/theme/useTheme';
import { NormalAlert } from '@/ui/alerts/NormalAlert';
import { PButton } from '@/ui/buttons/PButton';
import { NavigationHeader, useGoBack } from '@/ui/headers/NavigationHeader';
import { TextInput } from '@/ui/inputs/TextInput';
import { FormPage } from '@/ui/layout/FormPage';
import { Text } from '@/ui/text/Text';
import { ChoosePhotos } from '../pictures/ChoosePhotos';
import { feedIds } from '../testIds';
import { lengthOf, type PublishOptions, usePublishForm } from './usePublishForm';

/** The form says how many characters are left once there are fewer than this. */
const NEAR = 10;

const createStyles = (theme: Theme) =>
  StyleSheet.create({
    body: { paddingHorizontal: 16 },
    title: {
      paddingVertical: 12,
      fontSize: 17,
      fontWeight: '700',
      borderBottomWidth: StyleSheet.hairlineWidth,
      borderColor: theme.divider,
    },
    text: { minHeight: 140, paddingVertical: 12, fontSize: 15, lineHeight: 21, textAlignVertical: 'top' },
    count: { fontSize: 12, lineHeight: 16, textAlign: 'right', color: theme.accentSub },
    over: { color: theme.errorText },
    publish: { marginTop: 28 },
  });

function Count({ text, longest }: { text: string; longest: number }) {
  const styles = useStyle(createStyles);
  const length = lengthOf(text);
  if (length <= longest - NEAR) return null;
  return (
    <Text accessibilityLiveRegion="polite" style={[styles.count, length > longest && styles.over]}>
      {`${length}/${longest}`}
    </Text>
  );
}

interface Props extends PublishOptions {
  header: string;
  placeholder: string;
  /** Shown above the fields: what the post is about. */
  about?: ReactNode;
  /** Shown below the fields: what can be attached to the post. */
  children?: ReactNode;
}

/** Form for all kinds of posts. If the user leaves with a text that isn't published, they are asked first. */
export function PublishForm({ header, placeholder, about, children, ...options }: Props) {
  const styles = useStyle(createStyles);
  const $st = useStr();
  const navigation = useNavigation();
  const goBack = useGoBack();
  const form = usePublishForm(options);
  const [writer] = useState(signedInUserId);
  usePreventRemove(!form.isEmpty && !form.isPublished, ({ data }) => {
    // The author has signed out. Nobody sees the page that would ask, and the text isn't kept for the next user.
    if (signedInUserId() !== writer) {
      navigation.dispatch(data.action);
      return;
    }
    Keyboard.dismiss();
    NormalAlert({
      title: $st('copy_post_publish_cancel_title'),
      content: $st('copy_post_publish_cancel_tips'),
      leftText: $st('copy_post_publish_cancel'),
      rightText: $st('copy_post_publish_confirm'),
    }).subscribe((answer) => answer === 'right' && navigation.dispatch(data.action));
  });
  // biome-ignore lint/correctness/useExhaustiveDependencies: once, as soon as the page may go
  useEffect(() => {
    if (form.isPublished) goBack();
  }, [form.isPublished]);
  const { longest, mostPhotos } = options;
  return (
    <FormPage header={<NavigationHeader title={header} />} bodyStyle={styles.body}>
      {about}
      <TextInput
        testID={feedIds.title}
        accessibilityLabel={$st('content_input_title_placeholder')}
        placeholder={$st('content_input_title_placeholder')}
        value={form.title}
        style={styles.title}
        onChangeText={form.setTitle}
      />
      <Count text={form.title} longest={longest.title} />
      <TextInput
        testID={feedIds.field}
        accessibilityLabel={placeholder}
        placeholder={placeholder}
        value={form.content}
        multiline
        autoFocus
        style={styles.text}
        onChangeText={form.setContent}
      />
      <Count text={form.content} longest={longest.content} />
      {children}
      <View>
        <ChoosePhotos of={form.photos} most={mostPhotos} />
      </View>
      <PButton
        type="primary"
        block
        testID={feedIds.publish}
        text={$st('feed_publish')}
        loading={form.isBusy}
        style={styles.publish}
        onPress={form.submit}
      />
    </FormPage>
  );
}
