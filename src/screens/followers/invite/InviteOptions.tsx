/*
 * Wraps the invitation channels in a padded form as a screen of their own, without the title.
 */
import { View } from 'react-native';
import { Form } from '@/components/layout/Form';
import type { Screen } from '@/navigation/screen';
import { FollowerInviteOptions } from './FollowerInviteOptions';

export const InviteOptions: Screen = (props) => (
  <Form>
    <View style={{ padding: 16 }}>
      <FollowerInviteOptions {...props} />
    </View>
  </Form>
);
