/*
 * Holds the Portuguese text of the Kestravel terms of service as plain data, with no logic of its
 * own. The outer array is the document in reading order, and each inner array is one paragraph
 * made of runs: bare strings for ordinary text, helper results for the centred title and the
 * strong passages, and entries of the imported links object where an address belongs. The helper
 * calls run once, when the module is first loaded, so importers share the one finished array. The
 * paragraphs follow the same sequence as the Romanian text, which makes the two easy to compare
 * clause by clause.
 */
import { center, links, strong, type Wording } from '../../wording';

/**
 * Section numbers and clause letters are typed into the strings, so renumbering means updating
 * references by hand: the opening notice names section 10, the acceptance paragraph section 5,
 * clause l relies on 10.k, clause n on 10.f, and section 14 lists the sections that survive
 * termination. Spaces around strong runs and links sit inside the neighbouring strings, as in ' e
 * aplicável'; trimming them would remove the only spacing given here. The liability cap is the
 * larger of two amounts: 10 dollars paid in the preceding twelve months gives a cap of 25, while
 * 40 paid gives 40.
 */
export const pt: Wording = [
  [center('TERMOS DE SERVIÇO DO KESTRAVEL')],
  [
    strong(
      'ATENÇÃO: A SEÇÃO 10 EXIGE QUE VOCÊ RESOLVA DISPUTAS CONOSCO POR ARBITRAGEM INDIVIDUAL E VINCULANTE. ELA LIMITA O QUE VOCÊ PODE PEDIR EM JUÍZO E O PRAZO PARA RECLAMAR, E EXCLUI AÇÕES COLETIVAS.',
    ),
  ],
  [
    'Este contrato é celebrado entre você e a Halvorn e suas afiliadas (em conjunto, “HVT” ou “nós”). Ele abrange o Kestravel, nossa loja de aplicativos para o seu dispositivo de armazenamento, com o software, as páginas web e os serviços on-line que o integram (os “Serviços”).',
  ],
  [
    strong(
      'AO ACEITAR ESTE CONTRATO OU USAR OS SERVIÇOS, VOCÊ SE VINCULA A ELE E À DECLARAÇÃO DE PRIVACIDADE DA HVT MENCIONADA NA SEÇÃO 5. SE NÃO CONCORDAR, NÃO USE OS SERVIÇOS.',
    ),
  ],
  [
    'Podemos alterar este contrato. Informaremos as alterações importantes antes de entrarem em vigor e, ao usar os Serviços depois disso, você as aceita. Para usar os Serviços, você deve ter pelo menos 18 anos ou ser maior de idade onde reside.',
  ],
  [strong('1. USO DOS SERVIÇOS E SEUS LIMITES')],
  [
    'Enquanto você cumprir este contrato, concedemos a você uma licença pessoal, limitada e não exclusiva para usar os Serviços com um dispositivo de armazenamento nosso que seja seu ou para o qual tenha sido convidado. Esta licença é intransferível.',
  ],
  [
    'Os Serviços permitem encontrar, instalar e usar aplicativos para o seu dispositivo de armazenamento. Alguns são feitos por nós e outros, por terceiros. Um aplicativo pode ter termos próprios, que se aplicam além destes.',
  ],
  [
    'É vedado usar os Serviços para infringir a lei, violar direitos de terceiros, disseminar software nocivo ou acessar um sistema sem autorização. É vedado perturbar, copiar ou revender os Serviços ou submetê-los a engenharia reversa, salvo na medida expressamente permitida por lei.',
  ],
  [strong('2. DIREITOS RESERVADOS A NÓS E AOS NOSSOS LICENCIANTES')],
  [
    'Os Serviços são licenciados, não vendidos. Nós e nossos licenciantes mantemos todos os direitos que este contrato não lhe conceda expressamente. Seus arquivos continuam sendo seus.',
  ],
  [strong('3. DISPOSITIVOS DE OUTROS FABRICANTES')],
  [
    'Para usar os Serviços, você pode precisar de um celular, computador ou outro dispositivo de outro fabricante. Não respondemos por esses dispositivos nem garantimos que os Serviços funcionem com todos eles.',
  ],
  [strong('4. ATUALIZAÇÕES')],
  [
    'Podemos atualizar os Serviços e os aplicativos do seu dispositivo de armazenamento, inclusive automaticamente e sem aviso. Uma atualização pode adicionar, alterar ou remover recursos. Este contrato abrange todas as atualizações.',
  ],
  [strong('5. CADASTRO, DADOS PESSOAIS, PAGAMENTO E TRIBUTOS')],
  [
    'Para usar os Serviços, você precisa de uma conta, cujos dados deve manter corretos. Coletamos dados sobre sua conta, seu dispositivo e seu uso dos Serviços conforme a ',
    strong('Declaração de Privacidade da HVT'),
    ', disponível em ',
    links.privacyStatement,
    '. Quando você ativa um aplicativo de outro fabricante, compartilhamos com ele os dados de que o aplicativo precisa, conforme permite a ',
    strong('Declaração de Privacidade da HVT'),
    '. O uso que esse fabricante faz dos dados é regido pela política dele, e não pela ',
    strong('Declaração de Privacidade da HVT'),
    '.',
  ],
  [
    'Alguns aplicativos são pagos. Os pagamentos são processados por um prestador externo, segundo os termos dele. As compras são definitivas, salvo disposição em contrário da lei ou da oferta.',
  ],
  [
    'Cabem a você os tributos e encargos sobre suas compras e seu uso dos Serviços, exceto os tributos sobre a nossa renda.',
  ],
  [strong('6. SEUS DADOS DE ACESSO')],
  [
    'Mantenha em sigilo seu nome de usuário e sua senha. Você responde pelo que for feito com sua conta. Avise-nos imediatamente se acreditar que alguém a usou sem sua autorização.',
  ],
  [strong('7. CONTEÚDO E SERVIÇOS DE TERCEIROS')],
  [
    'Os Serviços podem levar a conteúdo, aplicativos e serviços de terceiros, que não controlamos nem endossamos. Atendemos a notificações de violação e podemos encerrar as contas de infratores reincidentes, conforme a ',
    strong('Política de Direitos Autorais da HVT'),
    ', disponível em ',
    links.copyright,
    '.',
  ],
  [
    'Decidimos quais aplicativos de terceiros são oferecidos e podemos restringi-los ou retirá-los a qualquer momento. Não garantimos que um aplicativo permanecerá disponível.',
  ],
  [strong('8. EXCLUSÃO DE GARANTIAS')],
  [
    'NA MEDIDA PERMITIDA POR LEI, OS SERVIÇOS SÃO FORNECIDOS “NO ESTADO EM QUE SE ENCONTRAM” E “CONFORME DISPONÍVEIS”. NÃO DAMOS GARANTIA ALGUMA, EXPRESSA OU IMPLÍCITA, INCLUSIVE DE COMERCIABILIDADE, ADEQUAÇÃO A UMA FINALIDADE ESPECÍFICA OU NÃO VIOLAÇÃO.',
  ],
  [
    'NÃO GARANTIMOS QUE OS SERVIÇOS SERÃO ININTERRUPTOS, SEGUROS OU LIVRES DE ERROS. MANTENHA UMA CÓPIA SEPARADA DOS SEUS ARQUIVOS. OS DIREITOS QUE A LEI LHE CONFERE COMO CONSUMIDOR NÃO SÃO AFETADOS.',
  ],
  [strong('9. LIMITAÇÃO DE RESPONSABILIDADE')],
  [
    'NA MEDIDA PERMITIDA POR LEI, NÓS E NOSSOS LICENCIANTES NÃO RESPONDEMOS POR DANOS INDIRETOS, INCIDENTAIS OU CONSEQUENTES, NEM POR PERDA DE DADOS OU LUCROS CESSANTES, DECORRENTES DOS SERVIÇOS.',
  ],
  [
    'NOSSA RESPONSABILIDADE TOTAL LIMITA-SE AO QUE VOCÊ PAGOU PELOS SERVIÇOS NOS DOZE MESES ANTERIORES À RECLAMAÇÃO, OU A 25 DÓLARES AMERICANOS, SE ESTE VALOR FOR MAIOR. NADA AQUI LIMITA UMA RESPONSABILIDADE QUE A LEI NÃO PERMITA LIMITAR.',
  ],
  [strong('10. DISPUTAS E ARBITRAGEM')],
  [
    strong('a. Disputas.'),
    ' “Disputa” é qualquer reclamação ou divergência entre você e nós sobre os Serviços ou este contrato, qualquer que seja seu fundamento jurídico. ',
    strong('RECLAMAÇÕES SOBRE A VALIDADE OU A VIOLAÇÃO DE DIREITOS DE PROPRIEDADE INTELECTUAL NÃO SÃO DISPUTAS.'),
  ],
  [
    strong('b. Notificação de Disputa.'),
    ' Quem suscitar uma Disputa deve primeiro escrever à outra parte, informando nome, endereço, os fatos e o pedido. Escreva ao nosso departamento jurídico no endereço indicado na embalagem do dispositivo. As partes tentarão então, por 60 dias, uma solução amigável.',
  ],
  [
    strong('c. Arbitragem vinculante.'),
    ' A Disputa não resolvida dessa forma será decidida por um árbitro neutro. ',
    strong('VOCÊ E NÓS RENUNCIAMOS AO DIREITO DE TER UMA DISPUTA DECIDIDA POR JUIZ OU JÚRI.'),
    ' A sentença arbitral é definitiva e pode ser executada por qualquer juízo competente.',
  ],
  [
    strong('d. Pequenas causas.'),
    ' Alternativamente, você pode levar a Disputa ao juizado de pequenas causas de onde reside, se ela atender aos requisitos dele.',
  ],
  [
    strong(
      'e. PRAZO. NA MEDIDA PERMITIDA POR LEI, A RECLAMAÇÃO DEVE SER APRESENTADA EM ATÉ UM ANO A CONTAR DO DIA EM QUE PODERIA TER SIDO APRESENTADA PELA PRIMEIRA VEZ. DEPOIS DISSO, ESTARÁ PRESCRITA.',
    ),
  ],
  [
    strong(
      'f. EXCLUSÃO DE AÇÕES COLETIVAS. CADA DISPUTA É DECIDIDA INDIVIDUALMENTE. NEM VOCÊ NEM NÓS PODEMOS PROPOR OU INTEGRAR AÇÃO OU ARBITRAGEM COLETIVA OU REPRESENTATIVA.',
    ),
  ],
  [
    strong('g. Regulamento e procedimento.'),
    ' A arbitragem segue o regulamento de consumo da instituição arbitral, publicado em ',
    links.arbitration,
    ' e aplicável no que for compatível com esta seção.',
  ],
  [
    strong('h. Início da arbitragem.'),
    ' Preencha o requerimento de arbitragem disponível em ',
    links.arbitration,
    '. Envie uma via a nós e outra ao escritório da instituição indicado em ',
    links.arbitration,
    ' (com a taxa de registro).',
  ],
  [
    strong('i. Audiências.'),
    ' A audiência ocorre por telefone ou vídeo, ou presencialmente perto da sua residência, se o árbitro julgar necessário. As partes podem acordar uma decisão apenas com base em documentos.',
  ],
  [
    strong('j. Custas.'),
    ' Pagamos as taxas da instituição e os honorários do árbitro e reembolsamos sua taxa de registro, salvo se o árbitro considerar sua reclamação temerária.',
  ],
  [
    strong('k. Sentença acima da nossa última oferta.'),
    ' Se o árbitro lhe conceder mais do que nossa última oferta escrita, pagaremos o valor da sentença ou 1.000 dólares americanos, o que for maior.',
  ],
  [
    strong('l. Honorários advocatícios.'),
    ' No caso da seção 10.k, pagaremos também seus honorários advocatícios razoáveis. Não cobraremos os nossos, salvo se o árbitro considerar sua reclamação temerária.',
  ],
  [
    strong('m. Opção de recusa.'),
    ' Você pode recusar esta seção escrevendo-nos em até 30 dias após aceitar este contrato pela primeira vez. O restante do contrato permanece então em vigor.',
  ],
  [
    strong('n. Independência das disposições.'),
    ' Se a seção 10.f for inexequível para uma Disputa, esta será decidida em juízo. Se outra parte desta seção for inexequível, o restante continua aplicável.',
  ],
  [strong('11. USUÁRIOS GOVERNAMENTAIS')],
  [
    'Os Serviços são software comercial, desenvolvido com recursos privados. Os órgãos do governo dos Estados Unidos, e de qualquer outro, recebem apenas os direitos que este contrato concede a todo usuário.',
  ],
  [strong('12. CONTROLE DE EXPORTAÇÃO')],
  [
    'Você deve cumprir as leis de exportação e sanções aplicáveis aos Serviços. Não pode usá-los em um país, nem repassá-los a um país ou pessoa, quando essas leis o proibirem.',
  ],
  [strong('13. INDENIZAÇÃO')],
  [
    'Na medida permitida por lei, você nos indenizará por reclamações de terceiros, incluindo despesas jurídicas razoáveis, decorrentes de violação sua a este contrato ou à lei ao usar os Serviços.',
  ],
  [strong('14. RESCISÃO')],
  [
    'Você pode rescindir este contrato a qualquer momento, desativando seus aplicativos e deixando de usar os Serviços. Podemos suspender ou encerrar seu acesso se você violar o contrato ou se descontinuarmos os Serviços.',
  ],
  ['Com o fim do contrato, termina também sua licença. As seções 2, 5, 8 a 10, 13, 14 e 17 continuam aplicáveis.'],
  [strong('15. COMPONENTES DE CÓDIGO ABERTO')],
  [
    'Os Serviços contêm software de código aberto sujeito a licenças próprias. Quando uma dessas licenças lhe der mais direitos do que este contrato, ela prevalece.',
  ],
  [strong('16. SUPORTE E COMENTÁRIOS')],
  [
    'Você encontra ajuda sobre os Serviços em ',
    links.support,
    '. Para aplicativos de outro fabricante, procure o fabricante. Podemos usar livremente e sem pagamento as ideias e os comentários que você nos enviar.',
  ],
  [strong('17. DISPOSIÇÕES GERAIS')],
  [
    'Este contrato constitui o acordo integral entre você e nós sobre os Serviços. Se uma parte for inexequível, o restante permanece em vigor. O não exercício de um direito não implica renúncia a ele. Você não pode ceder este contrato; nós podemos cedê-lo a um sucessor. Ele é regido pela lei do local da nossa sede, sem prejuízo da proteção das normas imperativas de onde você reside.',
  ],
  ['Última atualização: julho de 2018'],
];
