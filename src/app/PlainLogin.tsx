import { Button } from '@/components/Button';
import { Form, Section } from '@/components/Form';
import { TextRow } from '@/components/fields';
import type { ScreenProps } from '@/screens/kit/screen';

/** Signs in until the real screen is there. */
export const PlainLogin = ({ actions }: ScreenProps) => (
  <Form>
    <Section>
      <TextRow model="credentials.email" placeholder="email" />
      <TextRow model="credentials.password" placeholder="password" secureTextEntry />
    </Section>
    <Button text="login" onPress={() => void actions.postLogin()} />
  </Form>
);
