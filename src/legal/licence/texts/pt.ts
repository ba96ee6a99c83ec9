/*
 * Holds the Portuguese end-user licence as plain data: an ordered list of paragraphs, each itself
 * a list of text pieces. Nothing is computed here beyond reading entries of the shared links
 * object, which happens once, when the module loads. Most paragraphs are a single string, while
 * those that point to a policy page or a contact address are split so that the link value sits
 * between two strings. Order carries meaning, because the section numbers are typed into the text
 * and other paragraphs refer to them. Section 40 makes the version in the language the user
 * accepted the one that counts, so wording changes here alter binding terms.
 */
import { links, type Wording } from '../../wording';

/**
 * The first entry has no pieces, so the title sits at index 1 and readers of the list must cope
 * with an empty paragraph. Strings around a link carry their own spaces and punctuation: section 3
 * is text ending in "em " with a trailing space, then links.privacy, then text starting with ".
 * Seu", which reads correctly end to end. Inserting or renumbering a section means updating
 * references by hand: the opening notice cites 37, sections 2 and 22 cite 23, 33 cites 22, 35
 * cites 25, 39 cites 19 and 20, and the unnumbered paragraph after 18 lists the surviving
 * sections.
 */
export const pt: Wording = [
  [],
  ['CONTRATO DE LICENÇA DE USUÁRIO FINAL'],
  [
    'AVISO SOBRE A RESOLUÇÃO DE DISPUTAS. Este contrato é celebrado entre você e a empresa indicada como fabricante no seu dispositivo e na embalagem (“nós” e “nosso”). Se houver divergência, aplica-se a seção 37: primeiro buscamos juntos uma solução e só depois um tribunal pode decidir. Leia essa seção com atenção antes de aceitar.',
  ],
  [
    '1. OBJETO DO CONTRATO. Este contrato abrange este aplicativo, o software executado no seu dispositivo de armazenamento, os serviços on-line que conectam os dois e todas as atualizações e instruções que fornecermos para eles, em conjunto denominados “Software”. “Dispositivo” é o dispositivo de armazenamento nosso que você usa com o Software. “Conteúdo” são as fotos, vídeos, documentos e outros arquivos que você ou seus convidados guardam em um Dispositivo ou enviam pelo Software. O Software é licenciado a você, não vendido. O Dispositivo tem sua própria garantia limitada.',
  ],
  [
    'AO TOCAR EM “EU CONCORDO”, OU AO INSTALAR OU USAR O SOFTWARE, VOCÊ ACEITA ESTE CONTRATO. VOCÊ TAMBÉM CONFIRMA QUE LEU NOSSA DECLARAÇÃO DE PRIVACIDADE EM ',
    links.privacyInCapitals,
    ' E QUE CUMPRIRÁ NOSSA POLÍTICA DE USO ACEITÁVEL EM ',
    links.conductInCapitals,
    '.',
  ],
  [
    'SE NÃO ACEITAR ESTE CONTRATO, NÃO INSTALE NEM USE O SOFTWARE. NESSE CASO, VOCÊ PODE DEVOLVER O DISPOSITIVO À LOJA ONDE O COMPROU, CONFORME AS CONDIÇÕES DE DEVOLUÇÃO DELA E A LEI APLICÁVEL À COMPRA.',
  ],
  [
    'Você só pode aceitar este contrato se tiver idade para contratar onde reside. Caso contrário, um dos pais ou o responsável legal deve lê-lo e aceitá-lo por você. Se usar o Software para uma empresa ou outra organização, você aceita o contrato em nome dela e confirma ter poderes para isso; nesse caso, “você” designa também essa organização.',
  ],
  [
    '2. SUA LICENÇA. Enquanto cumprir este contrato, você pode instalar e usar o Software em celulares, tablets e computadores que possua ou controle, e no seu Dispositivo, para armazenar, ver, compartilhar e proteger seu Conteúdo. Esta autorização é pessoal, gratuita e não exclusiva, e só pode ser revogada conforme a seção 23. Você pode fazer uma cópia de segurança do Software instalável. Mantemos todos os direitos que este contrato não lhe conceda expressamente.',
  ],
  [
    '3. PRIVACIDADE. Para funcionar, o Software precisa de algumas informações sobre você, seu Dispositivo e o modo de uso. Nossa declaração de privacidade explica o que coletamos, por quê, por quanto tempo guardamos e quais são suas opções. Ela está disponível em ',
    links.privacy,
    '. Seu Conteúdo permanece no seu Dispositivo. Não o examinamos, salvo a seu pedido, por exemplo ao solicitar suporte, ou quando a lei nos obrigar.',
  ],
  [
    '4. USO ACEITÁVEL. Você responde pelo que você e seus convidados fazem com o Software. Você se compromete a cumprir nossa política de uso aceitável, que integra este contrato e está disponível em ',
    links.conduct,
    '. Em especial, não use o Software para infringir a lei, prejudicar ou assediar terceiros, disseminar programas nocivos nem armazenar ou compartilhar material que não tenha o direito de usar.',
  ],
  [
    '5. ATUALIZAÇÕES. Podemos fornecer atualizações que corrijam falhas, eliminem brechas de segurança ou adicionem, alterem ou removam recursos. Para manter seu Dispositivo seguro, o Software pode procurar e instalar atualizações sem consultar você a cada vez; se as configurações do Dispositivo permitirem escolher o momento, sua escolha será respeitada. Alguns recursos podem não funcionar até que uma atualização seja instalada. As atualizações integram o Software e são regidas por este contrato, salvo se tiverem termos próprios.',
  ],
  [
    '6. SEGURANÇA. Trabalhamos para proteger o Software contra ataques, mas nenhum produto conectado está livre de todo risco. Faça sua parte: escolha uma senha forte que não use em outro lugar, mantenha-a em sigilo, instale logo as atualizações e remova pessoas e celulares que não devam mais ter acesso. Avise-nos imediatamente se acreditar que alguém usou sua conta sem autorização.',
  ],
  [
    'Se encontrar uma vulnerabilidade no Software, comunique-a a nós antes de divulgá-la, para que possamos proteger todos os usuários. Escreva para ',
    links.securityMailInCapitals,
    ' ou siga as etapas em ',
    links.security,
    '. Não tomaremos medidas legais contra quem procurar vulnerabilidades de boa-fé, não tocar em dados alheios e nos der prazo razoável para responder.',
  ],
  [
    '7. SUA CONTA. A maioria dos recursos exige uma conta. Você se compromete a fornecer informações corretas, mantê-las atualizadas e não compartilhar sua senha. A primeira pessoa a configurar um Dispositivo torna-se sua proprietária e pode convidar, aprovar e remover outras. Você responde por tudo o que for feito pela sua conta, salvo se nos tiver informado do uso indevido ou se este ocorrer por culpa nossa.',
  ],
  [
    '8. SEU CONTEÚDO. Seu Conteúdo pertence a você ou a quem lhe autorizou o uso. Não reivindicamos sua propriedade. Você nos autoriza a transmiti-lo, convertê-lo e exibi-lo apenas no necessário para os recursos que usar, por exemplo para criar uma miniatura, enviar um arquivo ao seu celular ou abrir um link que você compartilhou. Esta autorização termina quando o Conteúdo é excluído ou o recurso é desativado.',
  ],
  [
    '9. COMPARTILHAMENTO. Você decide quem pode ver seu Conteúdo. Quem receber um link de compartilhamento poderá abri-lo e repassá-lo até que você o remova. Quem já tiver salvo uma cópia a mantém após o fim do compartilhamento. Antes de compartilhar imagens de outras pessoas, certifique-se de que elas concordam.',
  ],
  [
    '10. PROIBIÇÕES. Salvo quando a lei lhe conferir um direito que este contrato não possa afastar, você não pode: (a) copiar, vender, alugar, emprestar ou sublicenciar o Software; (b) modificá-lo ou criar obras derivadas; (c) desmontá-lo, descompilá-lo ou tentar obter de outro modo seu código-fonte; (d) burlar sua segurança ou seus limites técnicos; (e) remover avisos de direitos autorais ou marcas; ou (f) usá-lo para criar um produto concorrente.',
  ],
  [
    '11. SOFTWARE DE CÓDIGO ABERTO. Algumas partes do Software são disponibilizadas por terceiros sob licenças de código aberto. Para essas partes, a licença de código aberto prevalece sobre este contrato em caso de divergência. Os avisos, e a forma de obter o código-fonte quando você tiver direito a ele, estão nas configurações deste aplicativo e na documentação do Dispositivo.',
  ],
  [
    '12. SERVIÇOS E APLICATIVOS DE TERCEIROS. O Software pode funcionar com serviços, aplicativos e dispositivos que não são nossos, como um armazenamento em nuvem do qual você importa arquivos ou uma televisão em que reproduz um vídeo. Seus fornecedores respondem por eles, e o uso é regido pelos termos e regras de privacidade deles. Eles podem mudar ou cessar, assim como os recursos que deles dependem.',
  ],
  [
    '13. MANTENHA UMA SEGUNDA CÓPIA. Todo dispositivo de armazenamento pode falhar, ser perdido ou danificado. Um Dispositivo que contém a única cópia do seu Conteúdo não é um backup. Guarde em outro lugar pelo menos mais uma cópia de tudo o que for importante. Antes de restaurar, consertar, devolver ou doar um Dispositivo, copie o Conteúdo que deseja manter e depois apague o Dispositivo.',
  ],
  [
    '14. ACESSO REMOTO. Para que você acesse seu Dispositivo fora de casa, o Software pode transmitir dados por nossos servidores ou abrir uma conexão pelo seu roteador. O acesso remoto depende da sua conexão com a internet, das configurações da sua rede e de serviços que não controlamos. Ele pode ficar lento ou indisponível em certos momentos.',
  ],
  [
    '15. ALTERAÇÕES NOS SERVIÇOS ON-LINE. Podemos alterar, limitar ou encerrar os serviços on-line, no todo ou em parte, por exemplo por mudanças tecnológicas ou legais, para evitar abusos ou porque um Dispositivo chegou ao fim do suporte. Se uma alteração retirar uma função principal do seu Dispositivo, avisaremos com antecedência sempre que possível, para que você possa salvar seu Conteúdo. O Conteúdo permanece no Dispositivo e pode ser acessado na sua rede doméstica enquanto o Dispositivo e seu software permitirem.',
  ],
  [
    '16. CUSTOS. O Software é gratuito, salvo se informarmos claramente o contrário antes de você contratar algo. Seu provedor de internet ou operadora pode cobrar pelos dados que o Software envia e recebe. Você pode limitar os backups ao Wi-Fi nas configurações do aplicativo.',
  ],
  [
    '17. TITULARIDADE. O Software, seu design e nossos nomes, logotipos e marcas pertencem a nós ou a nossos licenciantes e são protegidos por lei. Este contrato não lhe dá direito de usar nossos nomes, logotipos ou marcas.',
  ],
  [
    '18. SUAS IDEIAS. Gostamos de saber sua opinião. Se você nos enviar uma sugestão, poderemos usá-la livremente, sem pagamento e sem dever de confidencialidade. Não nos envie ideias que deseje guardar para si.',
  ],
  ['As seções 10, 17 a 21, 24 e 36 a 40 continuam aplicáveis após o fim deste contrato.'],
  ['19. EXCLUSÃO DE GARANTIAS'],
  [
    'a. O SOFTWARE É FORNECIDO “NO ESTADO EM QUE SE ENCONTRA” E “CONFORME DISPONÍVEL”. SALVO O QUE ESTE CONTRATO PROMETE EXPRESSAMENTE, NÓS E NOSSOS FORNECEDORES NÃO DAMOS GARANTIA DE NENHUM TIPO, EXPRESSA, IMPLÍCITA OU LEGAL.',
  ],
  [
    'b. EM ESPECIAL, NÃO DAMOS GARANTIA IMPLÍCITA DE COMERCIABILIDADE, QUALIDADE SATISFATÓRIA, ADEQUAÇÃO A UMA FINALIDADE ESPECÍFICA, TITULARIDADE OU NÃO VIOLAÇÃO.',
  ],
  [
    'c. NÃO GARANTIMOS QUE O SOFTWARE ESTARÁ SEMPRE DISPONÍVEL, QUE ESTARÁ LIVRE DE FALHAS, QUE TODA FALHA SERÁ CORRIGIDA NEM QUE O CONTEÚDO NUNCA POSSA SER PERDIDO OU DANIFICADO.',
  ],
  [
    'd. NADA DO QUE NÓS, NOSSOS EMPREGADOS OU NOSSOS REVENDEDORES DISSERMOS OU ESCREVERMOS CONSTITUI GARANTIA, SALVO SE A CONFIRMARMOS EXPRESSAMENTE COMO TAL POR ESCRITO.',
  ],
  [
    'e. Estas exclusões não afetam a garantia limitada do seu Dispositivo nem as garantias legais que você tenha como comprador.',
  ],
  ['20. LIMITES DA NOSSA RESPONSABILIDADE'],
  [
    'a. NÓS E NOSSOS FORNECEDORES NÃO RESPONDEMOS POR DANOS INDIRETOS, INCIDENTAIS, ESPECIAIS, PUNITIVOS OU CONSEQUENTES, NEM POR LUCROS CESSANTES, PERDA DE NEGÓCIOS, PERDA OU DANO DE CONTEÚDO OU CUSTOS DE RECUPERAÇÃO DO CONTEÚDO OU DE SUBSTITUIÇÃO DO SOFTWARE.',
  ],
  [
    'b. NOS DEMAIS CASOS, O VALOR TOTAL MÁXIMO DEVIDO POR NÓS E NOSSOS FORNECEDORES SOB ESTE CONTRATO É O PREÇO QUE VOCÊ PAGOU PELO DISPOSITIVO COM O QUAL USA O SOFTWARE.',
  ],
  [
    'c. ESTES LIMITES APLICAM-SE QUALQUER QUE SEJA O FUNDAMENTO JURÍDICO DA RECLAMAÇÃO, INCLUSIVE NEGLIGÊNCIA, E MESMO QUE SOUBÉSSEMOS QUE O DANO PODERIA OCORRER.',
  ],
  [
    'd. Nada neste contrato limita ou exclui nossa responsabilidade por morte ou lesão corporal causada por nossa negligência, por fraude, por danos causados com dolo ou culpa grave, ou em qualquer outro caso em que a lei não permita limitá-la ou excluí-la.',
  ],
  [
    '21. RECLAMAÇÕES DE TERCEIROS. Se alguém nos demandar porque você usou o Software em violação a este contrato, ou por Conteúdo que você armazenou ou compartilhou, você se compromete a ressarcir os danos e custos razoáveis resultantes. Se você é consumidor, isso só se aplica quando a violação ocorrer por culpa sua. Informaremos prontamente sobre a reclamação e não faremos acordo às suas custas sem consultar você antes.',
  ],
  [
    '22. VIGÊNCIA. Este contrato começa quando você o aceita e vigora até ser rescindido conforme a seção 23. Você pode rescindi-lo a qualquer momento, excluindo o Software dos seus celulares, tablets e computadores e deixando de usá-lo no Dispositivo.',
  ],
  [
    '23. QUANDO PODEMOS RESCINDIR. Podemos suspender seu acesso ou rescindir este contrato se você o violar de forma grave ou reiterada, ou se a lei nos obrigar. Salvo motivo urgente, como perigo para terceiros, primeiro informaremos o problema e daremos prazo razoável para corrigi-lo.',
  ],
  [
    '24. EFEITOS DA RESCISÃO. Com o fim deste contrato, termina sua autorização para usar o Software, e você deve excluir todas as cópias dele. Podemos excluir sua conta após prazo razoável. O Conteúdo do Dispositivo não é afetado; copie-o antes de deixar de usar o Dispositivo.',
  ],
  [
    '25. TRANSFERÊNCIA DO DISPOSITIVO. Se vender ou doar seu Dispositivo, você pode transferir com ele o software nele executado, desde que apague seu Conteúdo, remova o Dispositivo da sua conta, não guarde cópias e o novo proprietário aceite este contrato. Sua conta e sua licença deste aplicativo são intransferíveis.',
  ],
  [
    '26. EXPORTAÇÃO. As leis de vários países restringem para onde o Software pode ser enviado e quem pode usá-lo. Você se compromete a cumpri-las e confirma que não reside em país, nem consta de lista de pessoas, aos quais o Software não possa ser fornecido.',
  ],
  [
    '27. ÓRGÃOS PÚBLICOS. O Software é software comercial, desenvolvido inteiramente com recursos privados. Os órgãos públicos o recebem apenas com os direitos que este contrato concede a qualquer outro usuário.',
  ],
  [
    '28. USOS PERIGOSOS. O Software não foi projetado para situações em que uma falha possa causar morte, lesão ou dano grave a bens ou ao meio ambiente, como equipamentos médicos, controle de veículos ou aeronaves ou usinas nucleares. Não o use nessas situações.',
  ],
  [
    '29. VERSÕES PRELIMINARES. Podemos oferecer recursos identificados como versão de teste, prévia ou beta. Eles podem não funcionar corretamente, mudar ou desaparecer. Não os use com Conteúdo do qual não tenha outra cópia.',
  ],
  [
    '30. LOJAS DE APLICATIVOS. Se você baixou este aplicativo de uma loja de aplicativos, este contrato é entre você e nós, não com a operadora da loja. Ela não responde pelo aplicativo nem tem dever de manutenção ou suporte. Você também deve cumprir as regras da loja. A operadora pode invocar esta seção e exigir de você seu cumprimento.',
  ],
  [
    '31. DIREITOS AUTORAIS. Respeite o trabalho alheio. Se acreditar que alguém usa nossos serviços on-line para violar seus direitos autorais, envie-nos uma notificação que identifique a obra e o local onde é compartilhada, informe seu contato e confirme a exatidão das informações. Podemos remover o acesso ao material compartilhado e encerrar as contas de infratores reincidentes.',
  ],
  [
    '32. CRIANÇAS. Crianças só podem usar o Software com a permissão e sob a supervisão de um dos pais ou responsável, que responde pelo que fizerem com ele. Não criamos conscientemente contas para crianças abaixo da idade em que a lei lhes permite consentir com o uso dos próprios dados.',
  ],
  [
    '33. ALTERAÇÕES DESTE CONTRATO. Podemos alterar este contrato quando o Software ou a lei mudar. Se uma alteração for relevante para você, avisaremos no aplicativo ou por e-mail antes que ela valha e pediremos que aceite a nova versão. Se não a aceitar, você pode deixar de usar o Software conforme a seção 22. Nenhuma alteração se aplica a fatos anteriores a ela.',
  ],
  [
    '34. COMUNICAÇÕES. Podemos enviar avisos no aplicativo ou ao e-mail da sua conta. Você pode falar conosco pela página de ajuda deste aplicativo ou por correio, no endereço indicado na embalagem do Dispositivo.',
  ],
  [
    '35. CESSÃO DO CONTRATO. Podemos ceder este contrato a outra empresa que assuma o Software, desde que seus direitos não sejam reduzidos. Você só pode cedê-lo conforme a seção 25.',
  ],
  [
    '36. LEI APLICÁVEL. Este contrato é regido pela lei do país da sede da empresa indicada no seu Dispositivo, excluídas suas normas de conflito de leis. Não se aplica a Convenção das Nações Unidas sobre Contratos de Compra e Venda Internacional de Mercadorias. Se você é consumidor, mantém também a proteção das normas imperativas do país onde reside.',
  ],
  [
    '37. SOLUÇÃO DE DIVERGÊNCIAS. Se algo der errado, fale primeiro conosco: nosso suporte resolve rapidamente a maioria dos problemas. Se não chegarmos a uma solução em 60 dias após você nos escrever, qualquer das partes poderá recorrer à Justiça. Se você é consumidor, pode ajuizar ação no foro de onde reside, e só nele poderemos demandar você. Não são afetadas as normas que lhe permitam recorrer a órgão de defesa do consumidor ou de mediação.',
  ],
  [
    '38. INVALIDADE PARCIAL; RENÚNCIA. Se um juízo considerar inválida parte deste contrato, o restante continua aplicável. Deixar de exigir um direito de imediato não implica renúncia a ele.',
  ],
  [
    '39. DIREITOS DO CONSUMIDOR. As seções 19 e 20 aplicam-se apenas na medida permitida por lei. Muitos países conferem aos consumidores direitos que um contrato não pode limitar nem excluir, e nada neste contrato o faz. Se você é consumidor, mantém todos os direitos conferidos pela lei de onde reside.',
  ],
  [
    '40. ACORDO INTEGRAL. Este contrato, com a política de uso aceitável, constitui o acordo integral entre você e nós sobre o Software e substitui todos os anteriores. Se tiver sido traduzido, vale a versão no idioma em que você o aceitou, salvo disposição em contrário da lei de onde você reside.',
  ],
];
